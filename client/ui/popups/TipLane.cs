namespace Kestrune.Client;

/// <summary>While it is shown, short messages fly here: for a window whose middle must stay in sight.</summary>
public sealed class TipLane : Component
{
    public static TipLane? Current { get; private set; }

    protected override void OnEnable() => Current = this;

    protected override void OnDisable()
    {
        if (Current == this) Current = null;
    }
}
