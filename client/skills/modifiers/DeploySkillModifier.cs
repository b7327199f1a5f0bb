namespace Kestrune.Skill.SkillSystem;

/// <summary>Casts a skill, at the level of the one that made the buff, each time it is switched on.</summary>
public sealed class DeploySkillModifier() : BaseModifier(ModifierType.DeploySkill)
{
    /// <summary>Any skill of <see cref="SkillQuality"/> that the player owns, at its own level.</summary>
    public const int AnyOwned = -1;

    /// <summary>The copy that serves every cast, where the skill allows it.</summary>
    private SkillEntity? _kept;

    public int SkillID { get; set; }
    public int SkillQuality { get; set; }

    public override void Initialize(ModifierEntity entity)
    {
        base.Initialize(entity);
        SkillEntity? skill = SkillID == AnyOwned ? null : SkillEntity.Create(SkillID, Creator.Level, Owner);
        bool keepsNotes = SkillConfigTools.PartsOf(skill?.Config).Any(part => part is BaseOperation { KeepsNotes: true });
        _kept = keepsNotes ? null : skill;
    }

    public override void InForceModifier()
    {
        IsActive = true;
        (SkillID == AnyOwned ? DrawOwned() : Named())?.DeploySkill();
    }

    private SkillEntity? Named()
    {
        if (_kept != null && _kept.Level != Creator.Level) _kept = SkillEntity.Create(SkillID, Creator.Level, Owner);
        SkillEntity? skill = _kept ?? SkillEntity.Create(SkillID, Creator.Level, Owner);
        if (skill == null) LogUtil.Debug($"没有找到技能id为{SkillID}的技能，请检查技能配置");
        return skill;
    }

    private SkillEntity? DrawOwned()
    {
        var owned =
            SkillMgr.Ins.Items.Values.Where(item => SkillDetailConfigTable.Ins.Find(item.ItemConfigId)?.Grade == SkillQuality);
        return GetSkillTarget.AnyOf([.. owned]) is { } drawn ? SkillEntity.Create(drawn.ItemConfigId, drawn.Level, Owner) : null;
    }

    /// <summary>Only an interval trigger leaves the mark standing, so only there the buffs of the cast skill end with it.</summary>
    public override void InvalidModifier()
    {
        if (!IsActive) return;
        IsActive = false;
        Owner.modifierComp?.RemoveSkill(SkillID);
    }
}
