namespace Kestrune.Client;

public sealed class WaitingUIBingding : BaseUIBinding
{
    public GameObject delayGo = null!;
}

/// <summary>
/// Keeps the player from tapping while an answer is on its way. A quick answer comes before the spinner does; one that
/// never comes ends it after a while.
/// </summary>
public sealed class WaitingUIView : BaseUI<WaitingUIBingding>
{
    private const float SpinnerDelay = 0.3f;

    private float m_closeTime;

    protected override string _resKey => "UICoreRes/Wating/WaitingUIView";
    public override object[] SampleArgs => [10];

    protected override void CreataObj() => CreateBuiltIn();
    protected override void AddEvent() { }

    /// <summary>[seconds until it goes by itself], or nothing.</summary>
    protected override void Open(object[] args)
    {
        m_closeTime = args.Length > 0 && int.TryParse($"{args[0]}", out int seconds) ? seconds : Asking.LongWait;
        _uib.delayGo.SetActive(false);
        After(SpinnerDelay, () => _uib.delayGo.SetActive(true));
    }

    protected override void Update()
    {
        m_closeTime -= Time.DeltaTime;
        if (m_closeTime <= 0) Close(true);
    }
}
