namespace Kestrune.GamePlay;

/// <summary>
/// A model that moves its body. It stands or walks, and everything else it does plays once on top of that. What is asked
/// for before the model has arrived plays on arrival.
/// </summary>
public class AnimateEntity : ModelEntity
{
    private FigureRenderer? _figure;
    private Transform? _shadow;
    private float _still;  // seconds
    private string curAnimation = "";
    private bool _walks;
    private float speed = 1;
    private bool isOverride;
    private float overrideSpeed;
    private Action<FigurePlayer>? _onEnded;

    /// <summary>After its fall it lies there until it is told something else.</summary>
    protected virtual bool StaysDown => false;

    public string GetCurAnimation() => curAnimation;

    public void PlayAnimation(string name, float speed)
    {
        // Whoever is hit all the time would never be seen to strike.
        if (name == EntityActionType.Behit && IsStriking) return;
        curAnimation = name;
        this.speed = speed;
        InnerPlayAnimation();
    }

    public bool IsPlayingAnimation(string name) => name switch
    {
        EntityActionType.Walk => _walks,
        EntityActionType.Idle => !_walks,
        _ => curAnimation == name,
    };

    public void ResetAnimation()
    {
        _walks = false;
        PlayAnimation(EntityActionType.Idle, 1);
        _figure?.Player?.Restart(EntityActionType.Idle, loop: true);
    }

    /// <summary>A fixed rate that ignores the battle speed, for the hero's slow fall.</summary>
    public void SetOverrideSpeed(bool isOverride, float speed)
    {
        this.isOverride = isOverride;
        overrideSpeed = speed;
    }

    public override void Visualize()
    {
        base.Visualize();
        _still -= Time.DeltaTime;
        _figure?.Player?.Speed = isOverride ? overrideSpeed : _still > 0 ? 0 : speed * MainStageMgr.Ins.BattleSpeed;
    }

    /// <summary>Draws the figure before all that skills bring, with its ornaments drawn in.</summary>
    /// <param name="rim">Of the line around it; clear for none.</param>
    protected void BringForward(int order, Color rim)
    {
        if (!_figure.Exists()) return;
        (_figure.Order, _figure.Rim) = (order, rim);
        _figure.Player?.IsInCrowd = true;
    }

    /// <summary>Holds the body for an instant, as a blow does that meets something.</summary>
    public void StandStill(float seconds) => _still = MathF.Max(_still, seconds);

    /// <summary>Leaves the shadow on the ground below a body in the air.</summary>
    public void LiftOff(float height)
    {
        if (_shadow.Exists()) _shadow.LocalPosition = _shadow.LocalPosition with { Y = -height / DrawnScale };
    }

    protected void ShowShadow(bool show)
    {
        if (_shadow.Exists()) _shadow.GameObject.SetActive(show);
    }

    private bool IsStriking =>
        _figure?.Player is { HasEnded: false, Animation: EntityActionType.Attack or EntityActionType.MoveAttack };

    private void InnerPlayAnimation()
    {
        bool wasWalking = _walks;
        if (curAnimation is EntityActionType.Idle or EntityActionType.Walk) _walks = curAnimation == EntityActionType.Walk;
        else if (curAnimation == EntityActionType.Attack) _walks = false;
        if (_figure?.Player is not { } player) return;

        bool isBusy = !player.Loop && !player.HasEnded;
        switch (curAnimation)
        {
            // Standing still can wait for the end of a blow; legs that do not move while the unit does cannot.
            case "" or EntityActionType.Idle when isBusy:
            case EntityActionType.Walk when isBusy && wasWalking:
                break;
            case EntityActionType.Idle or EntityActionType.Walk:
                player.Play(curAnimation, loop: true);
                break;
            default:
                player.Play(curAnimation);
                break;
        }
    }

    private void OnAnimationEnded(FigurePlayer player)
    {
        if (StaysDown && player.Animation == EntityActionType.Death) return;
        speed = 1;
        curAnimation = _walks ? EntityActionType.Walk : EntityActionType.Idle;
        player.Play(curAnimation, loop: true);
    }

    protected override void ResLoaded(GameObject instance)
    {
        base.ResLoaded(instance);
        _figure = instance.GetComponentInChildren<FigureRenderer>(includeInactive: true);
        _shadow = instance.Transform.Find(Cast.ShadowName);
        LiftOff(0);
        if (_figure?.Player is not { } player) return;
        SetFlash(0);
        player.Ended += _onEnded ??= OnAnimationEnded;
        // A parked model still lies as its last owner fell.
        player.Restart(_walks ? EntityActionType.Walk : EntityActionType.Idle, loop: true);
        if (curAnimation.Length > 0) InnerPlayAnimation();
    }

    protected override void ReleaseModel()
    {
        base.ReleaseModel();
        if (_figure?.Player is { } player) player.Ended -= _onEnded;
        _figure = null;
        _shadow = null;
    }

    public override void Deactive()
    {
        base.Deactive();
        curAnimation = "";
        _walks = false;
    }

    /// <summary>Turns the whole figure bright, from 0 to 1.</summary>
    protected void SetFlash(float strength)
    {
        if (_figure.Exists()) _figure.Look = new Look(Flash: (byte)(strength * 255));
    }
}
