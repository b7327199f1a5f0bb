/*
 * Makes a summon when switched on and steps it through the simulate and visualize actions of the
 * skill manager, since no pool does so. The summon field tells whether one is out: switching on,
 * stepping, upgrading and taking back all test it first. The two actions must be added and removed
 * together with it.
 */
using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Keeps one summon beside the unit. It lives outside the pool of units, so clearing the battlefield spares it.</summary>
public sealed class CreateSummonEntityModifier() : BaseModifier(ModifierType.CreateSummonEntity)
{
    private SummonsEntity? summonEntity;
    private Action<float>? _simulate, _visualize;

    public string EntityPrefab { get; set; } = "";
    public ValueSource Attack { get; set; } = ValueSource.Zero;
    public ValueSource AttackSpeed { get; set; } = ValueSource.Zero;

    /// <summary>World units a second, not per 10000.</summary>
    public float MoveSpeed { get; set; }

    public List<int> EqualSkills { get; set; } = [];
    public SummonAiActionType AiComponent { get; set; }

    /// <summary>
    /// Worked out anew at each reading, but read only when the summon is made and at an upgrade; a
    /// change of the owner's attack in between does not reach it from here.
    /// </summary>
    private BigInteger Strength => Owner.GetAttack().Times(Attack.GetValue(Creator));

    public override void InForceModifier()
    {
        // The condition may hold again while the summon is out; a second one would replace the
        // only reference to the first and add both actions twice.
        if (summonEntity != null) return;
        summonEntity = UnitManager.CreateSummonNoMgr(EntityPrefab, Owner.GetPosition());
        summonEntity.SetData(Owner, EqualSkills, Strength, AttackSpeed.GetFloat(Creator), SummonsEntity.Forever, MoveSpeed,
            SummonAiFactor.GetSummonAiComponent(AiComponent));
        SkillManager.Ins.SimulateAction += _simulate ??= OverrideSimulate;
        SkillManager.Ins.VisualizeAction += _visualize ??= Visualize;
    }

    private void OverrideSimulate(float timeScale)
    {
        if (summonEntity == null) return;
        summonEntity.TimeScale = timeScale;
        summonEntity.Simulate();
    }

    private void Visualize(float timeScale) => summonEntity?.Visualize();

    public override void TakeBack()
    {
        if (summonEntity is not { } summon) return;
        // Cleared first, so that a second call returns early and a step already under way finds
        // nothing to move.
        summonEntity = null;
        SkillManager.Ins.SimulateAction -= _simulate;
        SkillManager.Ins.VisualizeAction -= _visualize;
        summon.Deactive();
        summon.DeActive();
    }

    protected override void OnUpgrade()
    {
        // An upgrade also comes while the modifier is off, when there is no summon to change.
        if (summonEntity == null) return;
        summonEntity.attrComp.GetAttributeById(AttrId.Attack)!.SetBigValue(Strength);
        summonEntity.AtkSpeed = AttackSpeed.GetFloat(Creator);
    }
}
