using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>A skill that a talent or a synergy lends the hero: its id and three digits of level, 0 for none.</summary>
internal readonly record struct PackedSkill(int Packed)
{
    public int Id => LevelKey.IdOf(Packed);
    public int Level => LevelKey.LevelOf(Packed);
    public string Name => SkillDetailConfigTable.Ins.GetSkillName(Id);

    public static List<SkillItem> ToItems(IEnumerable<PackedSkill> skills) =>
        [.. from skill in skills where skill.Packed > 0
            select new SkillItem { ItemConfigId = skill.Id, Level = skill.Level, Count = 1 }];

    public string Describe(int param0, int param1) =>
        UIUtil.ParserDescription(SkillDetailConfigTable.Ins.Find(Id)?.CN_Description ?? "", param0, param1);

    /// <summary>Tells the fighting hero that another one takes this one's place.</summary>
    public void AnnounceChangeTo(PackedSkill next)
    {
        if (next == this) return;
        if (next.Id == Id)
        {
            EventDispatcher.TriggerEvent(EventID.SKILL_UPGRADE, next.Id, next.Level);
            return;
        }
        if (Packed > 0) EventDispatcher.TriggerEvent(EventID.SKILL_DISBOARD, Id);
        if (next.Packed > 0) EventDispatcher.TriggerEvent(EventID.SKILL_EQUIP, next.Id, next.Level);
    }
}
