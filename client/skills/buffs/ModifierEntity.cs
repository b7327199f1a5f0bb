namespace Kestrune.Skill.SkillSystem;

/// <summary>One buff on one unit: a life time, and nodes that switch its modifiers.</summary>
public sealed class ModifierEntity
{
    public ModifierConfigData Data { get; private set; } = null!;

    /// <summary>The skill that made it; its level feeds every value of the buff.</summary>
    public SkillEntity Creator { get; private set; } = null!;

    public Combat Caster => Creator.Owner;

    /// <summary>Who carries it.</summary>
    public Combat Owner { get; private set; } = null!;

    /// <summary>Seconds left, if it has an end.</summary>
    public float ModifierTimer { get; private set; }
    public bool CanRemoved { get; private set; }

    public bool HasLeft { get; private set; }

    /// <summary>False when the skill describes no such buff.</summary>
    public bool Initialize(int id, SkillEntity creator, Combat owner)
    {
        if (SkillLogicConfig.Ins.GetModifierConfig(creator.Id, id) is not { } data) return false;
        (Data, Creator, Owner) = (data, creator, owner);
        ModifierTimer = data.Duration.GetFloat(creator);
        CanRemoved = data.Duration.GetValue(creator) != ModifierConfigData.Forever;
        foreach (ModifierNode node in data.ModifierList) node.Initialize(this);
        return true;
    }

    public void Simulate(float timeScale)
    {
        if (CanRemoved) ModifierTimer = MathF.Max(0, ModifierTimer - Time.FixedDeltaTime * timeScale);
        OnModifierUpdate(timeScale);
    }

    private void OnModifierUpdate(float timeScale)
    {
        foreach (ModifierNode node in Data.ModifierList)
        {
            node.Simulate(timeScale);
            node.TriggerEvent(ModifierEventType.OnModifierUpdate, 0);
        }
    }

    public void OnModiferAdding() => TriggerEvent(ModifierEventType.OnModifierAdding);

    /// <param name="message">The id of the skill that is cast, or the kind of battle that starts.</param>
    public void TriggerEvent(ModifierEventType type, int message = 0)
    {
        foreach (ModifierNode node in Data.ModifierList) node.TriggerEvent(type, message);
    }

    public void OnSkillUpgrade(int skillId)
    {
        if (Creator.Id != skillId) return;
        foreach (ModifierNode node in Data.ModifierList) node.UpgradeModifier();
    }

    public void OnModifierRemoved()
    {
        HasLeft = true;
        foreach (ModifierNode node in Data.ModifierList) node.Leave();
    }
}
