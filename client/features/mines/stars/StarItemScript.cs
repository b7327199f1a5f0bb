/*
 * Draws one star of the map and keeps its count running between messages from the server. Init
 * must come first, as it sets the configuration that the rest reads. RefreshItem takes over new
 * state from StarMineMgr, and Update then works out amount, share and periods in each frame from
 * the star's run and the server time, without asking the server. The buttons open other windows or
 * send a request to gather.
 */
using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>One star on the map: locked, to be opened, idle, or with a hero at work and a count that runs by itself.</summary>
public sealed class StarItemScript : UIParts
{
    private const float WorkSpeed = 0.55f;

    private static readonly Color _night = new(0xb4, 0xa8, 0xf4);

    public GameObject guangGo = null!, selectGo = null!, lockRoot = null!, unlockRoot = null!, mineEffect = null!;
    public GameObject fullGuang = null!, fillFull = null!;
    public Image starIcon = null!, fillCount = null!;
    public Text lockTips = null!, nameText = null!, starLevelText = null!, rewardText = null!;
    public FlagButton btnUnlevel = null!, btnStarInfo = null!, btnDispatch = null!, btnGather = null!;
    public IconImage rewardIcon = null!;
    public RectTransform rewardLayout = null!;
    public FigureImage worker = null!;

    private StarListConfig _config = null!;
    private StarDto? starDto;
    private bool isLock = true;
    /// <summary>
    /// The number of finished periods already seen; a higher one in Update sets off the bump.
    /// </summary>
    private int mineIndex;
    /// <summary>
    /// Starts at -1, which no real amount equals, so that even a first amount of 0 is written.
    /// </summary>
    private long _shownAmount = -1;

    public int StarId => _config.TypeId;

    /// <summary>Its place on the map.</summary>
    public Vector2 StarPos { get; private set; }

    /// <summary>What a gathering would pay now.</summary>
    public long Amount { get; private set; }

    public void Init(int starId)
    {
        _config = StarListConfigTable.Ins.GetConfigItemById(starId)!;
        StarPos = new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        starIcon.Picture = ItemConfigTable.Ins.GetItemIcon(starId);
        rewardIcon.Picture = ItemConfigTable.Ins.GetItemIcon(_config.ProduceId);
        nameText.Content = _config.StarName;
        lockTips.Content = $"在开采等级{_config.UnlockLevel}解锁";

        btnStarInfo.onClick.SetListener((_, _) => ShowDetails());
        btnUnlevel.onClick.SetListener((_, _) => ShowDetails());
        btnDispatch.onClick.SetListener((_, _) => UIRoot.ShowUI<StarMHeroUIView>(starId));
        btnGather.onClick.SetListener((_, _) => Gather());
    }

    public void SelectStarItem(bool isSelected) => selectGo.SetActive(isSelected);

    public void RefreshItem()
    {
        // A failed lookup also sets starDto to null, which makes Update stand still until the
        // star's data has come.
        if (!StarMineMgr.Ins.StarInfos.TryGetValue(StarId, out starDto)) return;
        isLock = StarMineMgr.Ins.MineLevel < _config.UnlockLevel;
        lockRoot.SetActive(isLock);
        unlockRoot.SetActive(!isLock);
        starIcon.SetGrey(isLock);
        starIcon.Color = isLock ? _night : Color.White;
        starLevelText.Content = $"Lv{starDto.Lv}";
        btnUnlevel.GameObject.SetActive(starDto.Lv < 1);
        worker.Figure = HeroListConfigTable.Ins.Find(starDto.HeroId)?.HeroUISpine ?? "";

        // The bump is for periods that end before the player's eyes.
        mineIndex = StarMineMgr.Ins.GetRun(starDto).Periods(TimeUtil.ServerTime);
        // Draws the new state at once. It must follow the line above, or periods that passed
        // unseen would set off a bump.
        Update();
        if (!isLock) LogRun(starDto);
    }

    protected override void Update()
    {
        if (starDto == null) return;
        // Read once, so that amount, fullness and share all belong to the same moment.
        double now = TimeUtil.ServerTime;
        StarRun run = StarMineMgr.Ins.GetRun(starDto);
        bool isOpen = !isLock && starDto.Lv > 0, isMining = isOpen && starDto.HeroId > 0, isFull = isOpen && run.IsFull(now);
        Amount = isOpen ? run.Amount(now) : 0;

        // A hero at work keeps the gather button visible even at 0, and Gather then ignores the
        // click. The dispatch button appears only on an open star with no hero and nothing left to
        // gather.
        btnGather.GameObject.SetActive(isMining || Amount > 0);
        btnDispatch.GameObject.SetActive(isOpen && !isMining && Amount == 0);
        ShowFull(isFull);
        ShowWork(isMining && !isFull);
        // A full star hides its bar and number, so there is nothing more to update.
        if (isFull) return;

        fillCount.FillAmount = (float)run.Share(now);
        // Compared before mineIndex moves on. Several periods that end within one frame give a
        // single bump.
        if (run.Periods(now) > mineIndex) Bump();
        mineIndex = run.Periods(now);
        // The text is built again only when the amount has changed, not in each frame.
        if (Amount != _shownAmount) rewardText.Content = AttrUtil.Short(_shownAmount = Amount);
    }

    private static void LogRun(StarDto star)
    {
        LogUtil.Debug($"已经生产的数量。{star.ResourceNumber}");
        LogUtil.Debug($"{star.ConfigId}: 采矿开始时间: {star.ProduceStartTime}");
        LogUtil.Debug($"采矿时长{(star.ProduceStartTime == 0 ? 0 : TimeUtil.ServerTime - star.ProduceStartTime)}");
    }

    private void ShowFull(bool isFull)
    {
        guangGo.SetActive(isFull);
        fullGuang.SetActive(isFull);
        fillFull.SetActive(isFull);
        fillCount.GameObject.SetActive(!isFull);
        rewardText.GameObject.SetActive(!isFull);
    }

    /// <summary>The hero hacks away, twice as fast in a speed-up, and rests beside a full store.</summary>
    private void ShowWork(bool isWorking)
    {
        mineEffect.SetActive(isWorking);
        if (worker.Player is not { } hero) return;
        string animation = isWorking ? "attack" : "idle";
        // This runs in each frame, so playing an animation that is already on would hold it at its
        // start.
        if (hero.Animation != animation) hero.Play(animation, loop: true);
        // Work runs at 0.55, or 1.1 in a speed-up, and rest at the normal 1.
        hero.Speed = !isWorking ? 1 : StarMineMgr.Ins.IsInAccelerate() ? 2 * WorkSpeed : WorkSpeed;
    }

    private void Bump()
    {
        // The three movements run side by side. Each ends on a fixed value, 76, 7.15 and 1, so
        // repeated bumps do not shift the parts bit by bit.
        Tween.Sequence().Append(Rise(btnGather.Transform, 80, 0.1f)).Append(Rise(btnGather.Transform, 76, 0.1f)).Link(this);
        Tween.Sequence().Append(Rise(rewardLayout, 20, 0.15f)).Append(Rise(rewardLayout, 7.15f, 0.1f)).Link(this);
        Tween.Sequence().Append(Swell(1.2f, 0.15f)).Append(Swell(1, 0.1f)).Link(this);

        static Tween Rise(Transform part, float y, float seconds) => Tween.MoveY(part, y, seconds).Ease(Ease.Linear);
        Tween Swell(float scale, float seconds) => Tween.Scale(rewardText.Transform, scale, seconds).Ease(Ease.Linear);
    }

    private void ShowDetails()
    {
        // A locked star also shows btnUnlevel while its level is 0, so the lock is checked here
        // for both buttons.
        if (!isLock) StarInfoUIView.ShowFor(StarId);
    }

    private void Gather()
    {
        if (Amount > 0) StarMineMgr.Ins.ReqStarReward(StarId);
    }
}
