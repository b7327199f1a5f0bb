namespace Kestrune.Skill.SkillSystem;

/// <summary>Makes the unit larger, or the companions of some kinds.</summary>
public sealed class EntityScaleModifier() : BaseModifier(ModifierType.EntityScale)
{
    private List<Combat> _cache = [];

    /// <summary>Added to the size: 0.5 is half as large again.</summary>
    public float Scale { get; set; }

    public PartnerType Partner { get; set; }

    public override void InForceModifier()
    {
        TakeBack();
        _cache = Partner == PartnerType.None ? [Owner] : [.. Companions.Of(Partner)];
        foreach (Combat unit in _cache) unit.AlterModelScale(Scale);
    }

    public override void TakeBack()
    {
        foreach (Combat unit in _cache) unit.AlterModelScale(-Scale);
        _cache.Clear();
    }
}
