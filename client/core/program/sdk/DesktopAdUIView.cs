/*
 * Plays a short dialogue between two figures against a clock and tells the caller whether it ran
 * to its end. Open takes the callback and the next scene, and Update advances the time, the
 * countdown and the current line, which Say shows with its motion and sound. The close button and
 * the player's leaving the game both lead to Close, which alone decides on the reward by reading
 * IsOver.
 */
namespace Kestrune.Client;

public sealed class DesktopAdUIBingding : BaseUIBinding
{
    public FigureImage seller = null!, customer = null!;
    public Image product = null!;
    public Text nameTxt = null!, sellerTxt = null!, customerTxt = null!, timeTxt = null!;
    public RectTransform sellerBubble = null!, customerBubble = null!;
}

/// <summary>
/// A rewarded advert of the desktop: somebody of the cast sells something to somebody who did not ask. Leaving early pays nothing.
/// </summary>
public sealed class DesktopAdUIView : BaseUI<DesktopAdUIBingding>
{
    private const float LineSeconds = 2;
    private const string Partner = "Character/Prefab/Partner_Prefab/", Monster = "Character/Prefab/Monster_Prefab/";

    /// <param name="Lines">Taken in turns. After a line with a star the seller shows how it works.</param>
    private sealed record Scene(string Seller, string Customer, string Product, string Name, params string[] Lines);

    private static readonly Scene[] _scenes =
    [
        new(Partner + "Partner_40006", Monster + "Monster_zombie_01_10001", "UIAssets/Atlas/Item[10003]", "大厨牌平底锅",
            "*煎蛋不粘，打怪不偏！", "嗷……（好香）", "*现在下单，再送一下！", "我……我没下单啊！"),
        new(Partner + "Partner_40003", Monster + "Monster_botany_01_10001", "UIAssets/Atlas/Item[20005]", "全新隐形披风",
            "披上它，谁也看不见你！", "我看得见你。", "……那你看得见价格吗？", "也看得见，太贵了。"),
        new(Partner + "Partner_40005", Monster + "Monster_zombie_01_10002", "UIAssets/Atlas/Item[10004]", "竹子健身棒",
            "*早上练一练，身体棒棒！", "晚上呢？", "晚上？嘎吱嘎吱……", "它把商品吃掉了！"),
    ];

    /// <summary>
    /// Static, so the scenes go round from one opening to the next: 0, 1, 2, then 0 again.
    /// </summary>
    private static int _next;

    private Scene _scene = _scenes[0];
    private Action<bool>? _answer;
    private float _time;
    private int _line;

    protected override string _resKey => "UIAssets/Desktop/DesktopAdUIView";

    /// <summary>
    /// Open casts its first argument to this delegate type, so a sample needs one, even if it does
    /// nothing.
    /// </summary>
    public override object[] SampleArgs => [(bool _) => { }];

    /// <summary>Seen to its end: closing it pays.</summary>
    public bool IsOver => Left <= 0;

    /// <summary>
    /// Four lines of 2 seconds make 8. It goes below zero once the scene is over and the view stays
    /// open.
    /// </summary>
    private float Left => _scene.Lines.Length * LineSeconds - _time;

    /// <summary>[what follows, told whether it was watched to its end]</summary>
    protected override void Open(object[] args)
    {
        _answer = (Action<bool>)args[0];
        _scene = _scenes[_next++ % _scenes.Length];
        (_time, _line) = (0, -1);
        _uib.seller.Figure = _scene.Seller;
        _uib.customer.Figure = _scene.Customer;
        _uib.product.Picture = _scene.Product;
        _uib.nameTxt.Content = _scene.Name;
    }

    protected override void AddEvent()
    {
        ListenToFlags(OnButton);
        Listen(EventID.ROLE_EXIT_GAME, () => Close(true));
    }

    private void OnButton(string flag, GameObject _)
    {
        if (flag != "Close") return;
        // Only a notice; the view closes all the same, and Close reports false.
        if (!IsOver) Asking.Tell("广告没有看完，无法获得奖励");
        Close(true);
    }

    protected override void Update()
    {
        // Unscaled, so the advert runs on at the same pace when the game's time is slowed or
        // stopped.
        _time += Time.UnscaledDeltaTime;
        _uib.timeTxt.Content = IsOver ? "已获得奖励" : $"{MathF.Ceiling(Left)}秒后获得奖励";
        int line = Math.Min((int)(_time / LineSeconds), _scene.Lines.Length - 1);
        // Without this the bubble would bounce and the sound start anew each frame.
        if (line == _line) return;
        _line = line;
        Say(_scene.Lines[line], line % 2 == 0);
    }

    private void Say(string words, bool isSeller)
    {
        _uib.sellerBubble.GameObject.SetActive(isSeller);
        _uib.customerBubble.GameObject.SetActive(!isSeller);
        (isSeller ? _uib.sellerTxt : _uib.customerTxt).Content = words.TrimStart('*');
        PopupMotion.Bounce(isSeller ? _uib.sellerBubble : _uib.customerBubble);
        SoundMgr.Ins.PlayByAudioId(SoundId.DialogOpen);
        if (!words.StartsWith('*')) return;
        Act(_uib.seller, "attack");
        // The customer flinches a quarter of a second after the seller's attack begins.
        After(0.25f, () =>
        {
            Act(_uib.customer, "behit");
            SoundMgr.Ins.PlayByAudioId(SoundId.Punch);
        });
    }

    private static void Act(FigureImage who, string what)
    {
        // No player, or a motion that it won't play, leaves the figure as it is, with nothing to
        // return from.
        if (who.Player is not { } player || !player.Play(what)) return;
        void Rest(FigurePlayer it)
        {
            // Taken off before idle starts, or later endings would call it again.
            it.Ended -= Rest;
            it.Play("idle", loop: true);
        }
        player.Ended += Rest;
    }

    /// <summary>However it ends, the game learns of it.</summary>
    public override void Close(bool isDestroy)
    {
        // Taken and cleared before the base closes, so a second Close can't answer twice. The
        // caller hears last, when the base class has done its closing.
        Action<bool>? answer = _answer;
        _answer = null;
        bool watched = IsOver;
        base.Close(isDestroy);
        answer?.Invoke(watched);
    }
}
