namespace Kestrune.Client;

/// <summary>
/// Saves power when nobody has touched the game for a while: a lock screen covers it, and nothing else is drawn. The fight
/// goes on underneath.
/// </summary>
public sealed class GameIdleMgr : MonoSingleton<GameIdleMgr>
{
    private const string SettingKey = "GameIdleSetting";
    private const int Never = 4, DefaultType = 2, SavingFrameRate = 30, FullFrameRate = 60;
    private const float SecondsUntilAway = 60;

    private readonly Subscriptions _subscriptions = new();
    private bool isOpenCheck;
    private double lasterTime;

    /// <summary>Nobody has even moved the pointer for a minute: he may have left the game to itself, perhaps for the night.</summary>
    public static bool IsAway => Time.RealNow - PointerInput.UsedAt > SecondsUntilAway;

    /// <summary>Seconds without a touch for each option that has an end.</summary>
    public IReadOnlyDictionary<int, int> IdleTypeDic { get; } = new Dictionary<int, int> { [1] = 60, [2] = 300, [3] = 600 };

    public int MaxIdleTime { get; private set; }

    /// <summary>The option that the player chose.</summary>
    public int GameIdleType => PlayerPrefs.GetInt(SettingKey, DefaultType) is >= 1 and <= Never and var type ? type : DefaultType;

    public void Initialize()
    {
        isOpenCheck = false;
        _subscriptions.Listen(EventID.ROLE_ENTER_GAME, ResetCheck);
        _subscriptions.Listen(EventID.ROLE_EXIT_GAME, StopCheck);
    }

    protected override void OnDestroy() => _subscriptions.End();

    public void SetCheckSetting(int option)
    {
        PlayerPrefs.SetInt(SettingKey, option);
        ResetCheck();
    }

    /// <summary>Begins to wait anew.</summary>
    public void ResetCheck()
    {
        isOpenCheck = GameIdleType != Never;
        if (isOpenCheck) MaxIdleTime = IdleTypeDic[GameIdleType];
        lasterTime = Time.Now;
    }

    private static bool HasInput => PointerInput.IsDown || PointerInput.PressedThisFrame || PointerInput.ScrolledThisFrame
        || Keyboard.Strokes.Count > 0;

    private void StopCheck() => isOpenCheck = false;

    protected override void Update()
    {
        if (!isOpenCheck) return;
        if (HasInput) lasterTime = Time.Now;
        if (Time.Now - lasterTime < MaxIdleTime) return;
        StopCheck();
        UIRoot.ShowUI<IdleUIView>();
        StartIdle();
    }

    public void StartIdle() => ShowGame(false);

    public void EndIdle()
    {
        ShowGame(true);
        EventDispatcher.TriggerEvent(EventID.COMMONUI_REPAIR);
    }

    private static void ShowGame(bool shown)
    {
        Time.FrameRate = shown ? FullFrameRate : SavingFrameRate;
        UIRoot.Instance.ShowOtherUI(shown);
        if (GameRules.Camera?.GetCamera() is { } camera && camera.Exists()) camera.Enabled = shown;
    }
}
