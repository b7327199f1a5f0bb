namespace Kestrune.Client;

/// <summary>The root of all views: their layers, the list of open ones, and the ways to open and close them by type.</summary>
public sealed class UIRoot : Component
{
    private const string TemplateKey = "UICoreRes/UIRoot";

    /// <summary>
    /// What lies over the game is not swept with its windows: the fight goes on below, and may open a feature at any time.
    /// </summary>
    private static readonly List<string> defaultExcludeUI = [nameof(IdleUIView), nameof(DesktopAdUIView), nameof(DesktopPayUIView)];

    private static UIRoot? _ins;

    private readonly List<UIContainer> _singleUIList = [];
    private bool _wasWriting;

    public RectTransform Battle { get; private set; } = null!;
    public RectTransform SceneMain { get; private set; } = null!;
    public RectTransform Default { get; private set; } = null!;
    public RectTransform PopUp { get; private set; } = null!;
    public RectTransform Top { get; private set; } = null!;
    public RectTransform IdlePanel { get; private set; } = null!;

    /// <summary>Inactive; parked views and pooled widgets wait here.</summary>
    public RectTransform CacheRoot { get; private set; } = null!;

    public static UIRoot Instance
    {
        get
        {
            if (_ins.Exists()) return _ins;
            GameObject root = SceneTree.FindWithTag("UIRoot") ?? Templates.Read(TemplateKey).Instantiate();
            return _ins = root.GetComponent<UIRoot>()!;
        }
    }

    protected override void Awake()
    {
        GameObject.Name = "UIRoot";
        RectTransform Layer(string name) => (RectTransform)Transform.Find(name)!;
        Battle = Layer(nameof(Battle));
        SceneMain = Layer(nameof(SceneMain));
        Default = Layer(nameof(Default));
        PopUp = Layer(nameof(PopUp));
        Top = Layer(nameof(Top));
        IdlePanel = Layer(nameof(IdlePanel));
        CacheRoot = Layer(nameof(CacheRoot));
    }

    protected override void Update()
    {
        // The Escape that leaves a text field is used up, whichever of the two hears it first.
        if (Keyboard.WasPressed(Key.Escape) && !_wasWriting) CloseControl.UseFrontmost();
    }

    protected override void LateUpdate() => _wasWriting = InputField.Focused != null;

    /// <summary>Shows the view of this class, or a new one; it may still be loading when this returns.</summary>
    public static T ShowUI<T>(params object[] args) where T : UIContainer, new()
    {
        List<UIContainer> list = Instance._singleUIList;
        T view = GetSingleUI<T>() ?? new T();
        if (view.uiType == UIType.Single && !list.Contains(view)) list.Add(view);
        view.Show(args);
        return view;
    }

    public static T? GetSingleUI<T>() where T : UIContainer => (T?)Instance._singleUIList.Find(view => view.GetType() == typeof(T));

    public static UIContainer? GetSingleUI(string name) => Instance._singleUIList.Find(view => view.GetType().Name == name);

    /// <summary>A view is on its way: it has been asked for, and is not there yet.</summary>
    public static bool IsOpening => Instance._singleUIList.Exists(static view => !view.HasLoad);

    public static void CloseSingleUI<T>(bool isDestroy) where T : UIContainer => GetSingleUI<T>()?.Close(isDestroy);

    /// <summary>Ends every loaded single view except these classes and those that always stay.</summary>
    /// <param name="loadingToo">Those that have not opened yet never will: their player has left.</param>
    public static void CloseSingleUI(List<string> exclude, bool loadingToo = false)
    {
        foreach (UIContainer view in Instance._singleUIList.ToArray().Reverse())
        {
            string name = view.GetType().Name;
            if ((view.HasLoad || loadingToo) && !defaultExcludeUI.Contains(name) && !exclude.Contains(name)) view.Close(true);
        }
    }

    public static void RemoveSingleUIFromList(UIContainer view) => Instance._singleUIList.Remove(view);

    /// <summary>
    /// Asks the player. With a mention type he may choose not to be asked again today; then only OK's callback runs.
    /// </summary>
    public static void ShowTipsBox(string title, string tips, OkBoxType type, Action? ok, Action? cancel,
        OkBoxMentionType mention = OkBoxMentionType.None, string okText = "确定", string cancelText = "取消")
    {
        if (DialogBoxUIView.IsMutedToday(mention)) ok?.Invoke();
        else ShowUI<DialogTipsBoxUIView>(title, tips, type, ok!, cancel!, mention, okText, cancelText);
    }

    public static void Setlayer(Transform view, UILayer layer)
    {
        if (Enum.IsDefined(layer)) view.SetParent(GetLayer(layer), keepWorldPosition: false);
    }

    public static Transform GetLayer(UILayer layer) => layer switch
    {
        UILayer.Battle => Instance.Battle,
        UILayer.SceneMain => Instance.SceneMain,
        UILayer.PopUp => Instance.PopUp,
        UILayer.Top => Instance.Top,
        UILayer.IdlePanel => Instance.IdlePanel,
        _ => Instance.Default,
    };

    /// <summary>Switches everything but the lock screen off or on.</summary>
    public void ShowOtherUI(bool show)
    {
        foreach (RectTransform layer in (ReadOnlySpan<RectTransform>)[Battle, SceneMain, Default, PopUp, Top])
            layer.GetComponent<Canvas>()!.Shown = show;
    }
}
