namespace Kestrune.Client;

/// <summary>A level of a synergy in words: its bonus, and below it its skill.</summary>
internal static class SynergyText
{
    public static string Of(SynergyConfig row)
    {
        string bonus = UIUtil.ParserDescription(row.EffectDesc,
            row.Number * PerTenThousand.One, row.hpPercent, row.dodgeRate, row.atkPercent, row.critDmgPercent, row.baseDmgPercent);
        if (SkillLevelConfigTable.Ins.Find(row.SkillId) is not { } level) return bonus;

        var skill = new PackedSkill(row.SkillId);
        return $"{bonus}，{skill.Name}\n{skill.Describe(level.param0, level.param1)}";
    }
}
