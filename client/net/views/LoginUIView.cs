using System.Globalization;

namespace Kestrune.Client;

public sealed class LoginUIBingding : BaseUIBinding
{
    public RectTransform Logo = null!;
    public Text LoadingText = null!;
    public GameObject picker = null!;
    public InputField UserNameTxt = null!;
    public Button StartBtn = null!;
    public Slider LoadingSlider = null!;
    public Button AgeTipsBtn = null!;
    public Toggle UseNet = null!;
    public InputField ServerUri = null!;
    public Dropdown ServerDropList = null!;
    public FlagButton noticeBtn = null!;
}

/// <summary>
/// The title picture. On its first opening a bar follows the <see cref="GameLoader"/>; then a tap leads in.
/// Testers also see the pickers for server and account.
/// </summary>
public sealed class LoginUIView : BaseUI<LoginUIBingding>
{
    private const string ServerKey = "Kestrune_SeverUri", UseNetKey = "Kestrune_UseNet", AccountKey = "Kestrune_AccountName";
    private const string Loading = "正在装填弹药... {0}%", Caching = "正在擦拭武器... {0}%", Ready = "点击进入游戏";

    /// <summary>Where the text line stands while loading, and when the game is ready.</summary>
    private const float LoadingHeight = 176, ReadyHeight = 260;

    /// <summary>The last entry stands for an address that was typed.</summary>
    private static readonly string[] _seversNameList = ["内网", "本机", "开发机A", "外网", "开发机B", "审核服", "其他"];

    private readonly string[] _servers =
    [
        "ws://lan.kestrune.test:8001/kestrune", "ws://localhost:8001/kestrune", "ws://dev-a.kestrune.test:8001/kestrune",
        "wss://open.kestrune.test:8001/kestrune", "ws://dev-b.kestrune.test:8001/kestrune", PeltoSDKMgr.url,
    ];

    private bool _isLoadingTable = true;

    protected override string _resKey => "UIAssets/Login/LoginUIView";

    protected override void AddEvent()
    {
        Listen(_uib.ServerDropList.onValueChanged, DropChangeServer);
        Listen(_uib.ServerUri.onValueChanged, OnServerInputChange);
        Listen(_uib.StartBtn.onClick, OnClickStart);
        Listen(_uib.AgeTipsBtn.onClick, OnClickAgeTips);
        Listen(_uib.noticeBtn.onClick, OpenNotice);
    }

    protected override void Open(object[] args)
    {
        if (PlayerPrefs.CanRead) FillPicker();  // or it would store new choices over those that can't be read now
        _uib.picker.SetActive(DebugOverlay.IsHere);
        _uib.noticeBtn.Rect.AnchoredPosition = new(50, WXAdapter.GetSafeAreaTop() - 61);
        _uib.LoadingText.Rect.SetRectTrasform_y(LoadingHeight);
        float top = _uib.Logo.AnchoredPosition.Y;
        Tween.Value(top, top + 12, 1.8f, _uib.Logo.SetRectTrasform_y).Link(_uib.Logo).Ease(Ease.InOutSine).Loop(yoyo: true);
        if (GameLoader.ConfigIsInit)
        {
            _isLoadingTable = false;
            ShowReady(Ready);
            SoundMgr.Ins.PlayByAudioId(SoundId.MusicLogin);
        }
        else
        {
            _uib.LoadingText.Content = "正在加载配置0%";
            _uib.StartRoutine(Load());
        }
    }

    private IEnumerator<Wait> Load()
    {
        SetProgress(0, _uib.LoadingText.Content);
        foreach (Wait wait in GameLoader.Load((done, isCaching) => SetProgress(done, isCaching ? Caching : Loading)))
            yield return wait;
        ShowReady("怪物正在来袭");
        foreach (Wait wait in GameLoader.Start()) yield return wait;
        _isLoadingTable = false;
        _uib.LoadingText.Content = Ready;
        SoundMgr.Ins.PlayByAudioId(SoundId.MusicLogin);
    }

    /// <param name="msgText">May hold a place for the percentage, which is rounded up.</param>
    private void SetProgress(float pValue, string msgText, bool moveUp = false)
    {
        if (moveUp) _uib.LoadingText.Rect.SetRectTrasform_y(ReadyHeight);
        _uib.LoadingText.Content = string.Format(CultureInfo.InvariantCulture, msgText, MathF.Ceiling(pValue * 100));
        _uib.LoadingSlider.Value = pValue;
    }

    private void ShowReady(string text)
    {
        Slider bar = _uib.LoadingSlider;
        SetProgress(GameLoader.ConfigIsInit ? 1 : bar.Value, text, moveUp: true);
        Tween.Scale(_uib.LoadingText.Transform, 1.05f, 0.5f).Ease(Ease.InQuad).Loop(yoyo: true);
        // The last steps take no time, but the bar is to be seen arriving. Once full it has nothing more to say.
        Tween.Value(bar.Value, 1, 0.3f, value => bar.Value = value).Link(bar);
        Tween.Alpha(bar.GetComponent<CanvasGroup>()!, 0, 0.3f).Delay(0.4f);
    }

    private void OnClickStart()
    {
        if (_isLoadingTable) return;
        PlayerPrefs.SetInt(UseNetKey, GameConfig.UseNet ? 1 : 0);
        if (_uib.ServerUri.Content.Length > 0) PlayerPrefs.SetString(ServerKey, _uib.ServerUri.Content);
        LoginMgr.Ins.StartGame();
    }

    private static void OnClickAgeTips() => UIRoot.ShowUI<AgeTipsUIView>();

    private void OpenNotice(string flag, GameObject button)
    {
        if (!_isLoadingTable && LoginMgr.Ins.HasGameNotice) UIRoot.ShowUI<NoticeUIView>();
    }

    // ---- The pickers. They change nothing about the road into the game.

    private void FillPicker()
    {
        _uib.ServerDropList.Options = _seversNameList;
        string stored = PlayerPrefs.GetString(ServerKey);
        _uib.ServerUri.Content = stored.Length > 0 ? stored : _servers[0];
        SelectServer(stored);
        _uib.UseNet.IsOn = GameConfig.UseNet;
        if (PlayerPrefs.GetString(AccountKey).Length == 0) PlayerPrefs.SetString(AccountKey, "player" + Chance.Looks.Range(0, 10000));
        _uib.UserNameTxt.Content = PlayerPrefs.GetString(AccountKey);
    }

    private void DropChangeServer(int index) => _uib.ServerUri.Content = index < _servers.Length ? _servers[index] : "";

    private void OnServerInputChange(string address) => SelectServer(address);

    private void SelectServer(string address)
    {
        int at = Array.IndexOf(_servers, address);
        _uib.ServerDropList.SetSilently(at < 0 ? _servers.Length : at);
    }
}
