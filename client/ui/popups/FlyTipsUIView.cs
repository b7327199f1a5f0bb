using System.Numerics;

namespace Kestrune.Client;

public sealed class FlyTipsUIBingding : BaseUIBinding
{
    public GameObject commonRoot = null!, battleRoot = null!;
    public RectTransform banner = null!;
    public Image tipsBg = null!;
    public Text tipsText = null!, value_0 = null!, value_1 = null!;
    public GameObject particle = null!;

    /// <summary>Where the template has the banner. The instance is kept from message to message, and lies where the last one was.</summary>
    public Vector2 Home { get; private set; }

    protected override void Awake()
    {
        base.Awake();
        Home = banner.AnchoredPosition;
    }
}

/// <summary>
/// A short message that goes by itself: a text, or an attribute's name and its change. A new one takes the place of the old.
/// </summary>
public sealed class FlyTipsUIView : BaseUI<FlyTipsUIBingding>
{
    private const float ShowSeconds = 2, EnterSeconds = 0.3f, AboveLowerEdge = 42;

    private float showTimer;
    private bool _isChange;

    protected override string _resKey => "CommonUI/FlyTips";
    public override object[] SampleArgs => ["攻击力", "1250", true];

    protected override void AddEvent() { }

    /// <summary>[text], [text, burst of sparks] or [name, value, up].</summary>
    protected override void Open(object[] args)
    {
        bool isChange = _isChange = args.Length >= 3;
        _uib.banner.AnchoredPosition = PlaceFor(isChange);
        _uib.commonRoot.SetActive(!isChange);
        _uib.battleRoot.SetActive(isChange);
        if (isChange) ShowChange($"{args[0]}", $"{args[1]}", args[2] is true);
        else _uib.tipsText.Content = args.Length > 0 ? $"{args[0]}" : "";
        Burst(isChange || args.Length == 2 && args[1] is true);
        Appear(isChange ? _uib.battleRoot.Transform : _uib.commonRoot.Transform);
        showTimer = ShowSeconds;
    }

    /// <summary>
    /// A change of power comes with every tap in a window that raises something, so it keeps off that window's content.
    /// </summary>
    private Vector2 PlaceFor(bool isChange)
    {
        if (TipLane.Current is { } lane) return lane.GameObject.Rect.CanvasArea.Center;
        return isChange && IsWindowAt(_uib.Home) ? new Vector2(0, AboveLowerEdge - _uib.Rect.Height / 2) : _uib.Home;
    }

    private static bool IsWindowAt(Vector2 point) => PointerInput.HitTestAll(point).Exists(hit =>
    {
        Transform? layer = hit.Transform;
        while (layer != null && layer.Parent != UIRoot.Instance.Transform) layer = layer.Parent;
        return layer == UIRoot.Instance.Default || layer == UIRoot.Instance.PopUp;
    });

    private void ShowChange(string name, string value, bool up)
    {
        _uib.value_0.Content = name;
        _uib.value_1.Content = $"<size=28>{(up ? '▲' : '▼')}</size>{value}";
        _uib.value_1.Color = up ? Palette.Good : Palette.Bad;
        LayoutSystem.RebuildNow(_uib.battleRoot.Rect);
    }

    private void Burst(bool shown)
    {
        _uib.particle.SetActive(shown);
        if (shown) Particles.Restart(_uib.particle);
    }

    private void Appear(Transform root)
    {
        Tween.KillAll(_uib.tipsBg);
        Tween.KillAll(root);
        _uib.tipsBg.Color = _uib.tipsBg.Color.WithAlpha(0);
        Tween.Alpha(_uib.tipsBg, 1, EnterSeconds).Unscaled();
        root.LocalScale = new Vector3(1.5f, 1.5f, 1);
        Tween.Scale(root, 1, EnterSeconds).Ease(Ease.OutBack).Unscaled();
    }

    protected override void Update()
    {
        if (showTimer <= 0) return;
        // He may have opened a window since.
        if (_isChange && _uib.banner.AnchoredPosition == _uib.Home) _uib.banner.AnchoredPosition = PlaceFor(_isChange);
        showTimer -= Time.UnscaledDeltaTime;
        if (showTimer <= 0) Close(true);
    }
}
