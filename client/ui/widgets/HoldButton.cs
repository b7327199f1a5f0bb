namespace Kestrune.Client;

/// <summary>A button that repeats while it is held, ever faster. A press that repeated gives no click.</summary>
public abstract class HoldButton : PressableButton, IPointerHold
{
    private const float ShortestInterval = 0.1f, Quickening = 0.01f;

    protected bool isPointerDown, longPressTriggered;
    protected double timePressStarted;
    private int longPressCount;

    public string flag { get; set; } = "";
    public bool interactable { get; set; } = true;
    public bool EnableLongPress { get; set; }
    public bool WantsHold => EnableLongPress;

    /// <summary>Seconds until the first repeat, and between the next ones.</summary>
    public float startLongPress { get; set; } = 0.2f;
    public float durationThreshold { get; set; } = 0.1f;

    public Signal<string> onClick { get; } = new();
    public Signal<string, GameObject> onLongPress { get; } = new();

    protected override void OnEnable()
    {
        base.OnEnable();
        isPointerDown = longPressTriggered = false;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        isPointerDown = longPressTriggered = false;
    }

    protected void BeginPress()
    {
        Play(down);
        timePressStarted = Time.Now;
        isPointerDown = true;
        longPressTriggered = false;
    }

    protected override void Update()
    {
        if (!isPointerDown || !EnableLongPress) return;
        float wait = longPressTriggered ? Math.Max(durationThreshold - Quickening * longPressCount, ShortestInterval) : startLongPress;
        // Half a millisecond of tolerance, or a frame's rounding makes an interval one frame longer.
        if (Time.Now - timePressStarted < wait - 0.0005) return;
        longPressCount = longPressTriggered ? longPressCount + 1 : 0;
        longPressTriggered = true;
        timePressStarted = Time.Now;
        if (!interactable) return;
        PlayPressAndRelease();
        onLongPress.Invoke(flag, GameObject);
    }
}
