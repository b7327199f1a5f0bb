using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>What a skill calls into the fight for a while. Its behaviour does all the work; no part of it steps by itself.</summary>
public sealed class SummonsEntity : Combat
{
    /// <summary>The duration of one that stays until it is ended.</summary>
    public const float Forever = -1;

    private bool _forever;
    private float _atkInterval, _durationTimer, _atkTimer;

    public Combat? Creator { get; private set; }
    public ISummonAIComponent? AiComponent { get; private set; }
    public bool IsActive { get; private set; }
    public float AtkSpeed { get; set; }
    public float Duration { get; private set; }
    public float MoveSpeed { get; private set; }
    public List<int>? Skills { get; private set; }

    /// <summary>Degrees. Around z it tilts; half a turn around y lets it face the other way.</summary>
    public Vector3 eulerAngles;

    public Action<Combat>? onKillUnit;

    /// <summary>It strikes in the midst of the enemies, where it must be seen.</summary>
    protected override int Order => FighterOrder + 1;

    public override void Initialize(Vector2 pos)
    {
        base.Initialize(pos);
        unitType = UnitTypes.Summons;
        eulerAngles = default;
    }

    public void SetData(Combat creator, List<int>? skills, BigInteger attack, float atkSpeed, float duration, float moveSpeed,
        ISummonAIComponent? ai)
    {
        (Creator, AtkSpeed, Duration, MoveSpeed, Skills) = (creator, atkSpeed, duration, moveSpeed, skills);
        IsActive = true;
        attrComp.GetAttributeById(AttrId.Attack)!.SetBigValue(attack);
        _atkTimer = 0.1f;
        _durationTimer = duration;
        _atkInterval = 1 / atkSpeed;
        _forever = duration <= Forever;
        if (skills != null)
        {
            skillComp = new SkillComponent(this);
            foreach (int id in skills)
                if (id != 0) skillComp.AddSkill(id, 1);
        }
        AiComponent = ai;
        if (ai == null) return;
        ai.Entity = this;
        ai.Initialize();
    }

    /// <summary>Paces its attacks: false begins the next wait.</summary>
    public bool CanAttack
    {
        get => _atkTimer <= 0;
        set
        {
            if (!value) _atkTimer = _atkInterval;
        }
    }

    public override void Simulate()
    {
        if (!IsActive) return;
        AiComponent?.Simulate(TimeScale);
        float seconds = Time.FixedDeltaTime * TimeScale;
        _atkTimer = _atkTimer > 0 ? _atkTimer - seconds : 0;
        if (_forever) return;
        if (_durationTimer <= 0) DeActive();
        else _durationTimer -= seconds;
    }

    public override void Visualize()
    {
        base.Visualize();
        if (GetModelGo() is not { } model) return;
        float side = MathF.Cos(float.DegreesToRadians(eulerAngles.Y)) < 0 ? -1 : 1;
        model.Transform.LocalRotation = side * eulerAngles.Z;
        // The shadow of one that banks through the air would turn with it.
        ShowShadow(eulerAngles.Z == 0);
        model.Transform.LocalScale = new Vector3(side, 1, 1) * ModelScale;
    }

    /// <summary>Ends it; the behaviour says goodbye and then hands it back with <see cref="RepEntity"/>.</summary>
    public void DeActive()
    {
        if (!IsActive) return;
        _forever = IsActive = false;
        onKillUnit = null;
        AiComponent?.DeActive();
    }

    public void RepEntity() => UnitManager.RecycleUnit(this);

    public void PlayAnimationEvent(string animation, float delay, Action action, float speed)
    {
        SkillManager.Ins.AddTimingAction(action, delay);
        PlayAnimation(animation, speed);
    }

    protected override void OnKillUnit(Combat target) => onKillUnit?.Invoke(target);
}
