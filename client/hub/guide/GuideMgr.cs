using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>
/// The tutorial: finds the group of steps that is due, asks the server for it, and holds the battle while it runs. The server's
/// list of finished groups is the only record. How a step is played stands in the file beside this one.
/// </summary>
public sealed partial class GuideMgr : BaseMgr<GuideMgr>
{
    private GuideUIView guideUiView = null!;
    private bool enterGame;

    /// <summary>The last finish that was reported is the group's end, and no early save.</summary>
    private bool isRealOver;

    /// <summary>The group that is due is asked for when it can begin.</summary>
    private bool _isPutOff;

    /// <summary>He has lost in the campaign, which is explained when he is there and in no window.</summary>
    private bool _hasLost;

    /// <summary>He is away, or back in a window that a group which fell due meanwhile would close unread.</summary>
    private bool _hasLeft;

    /// <summary>By group, in the order in which they are tried.</summary>
    public OrderedDictionary<int, GuideUnlock> GuideUnlockDic { get; } = [];

    public IReadOnlyList<int> CompleteGuide { get; private set; } = [];

    /// <summary>The group that the server named as running, or 0.</summary>
    public int GuideGroup { get; private set; }

    /// <summary>A group runs, up to the answer to its last step; popups wait for its end.</summary>
    public bool IsGuiding { get; private set; }

    /// <summary>A group is due, but waits for the campaign or for the server.</summary>
    public bool IsWaiting { get; private set; }

    public GuideController GuideController => guideUiView.GuideControl;

    public static int CurMainQuestId => QuestMgr.Ins.GetMainQuestId();

    /// <summary>
    /// A group would pause a dungeon with its menus hidden, or the campaign in the dark between two places, or speak under the card
    /// of what a hero's new level has brought. Who is away would find his windows closed, and his party kept in its stage.
    /// </summary>
    private bool CanBegin => GameRules.GameMode is MainGameMode && !_hasLeft
        && UIRoot.GetSingleUI<BattleLevelFadeUIView>() == null && UIRoot.GetSingleUI<HeroEffectUIView>()?.transform == null;

    /// <summary>He is in no window, nor on his way into one.</summary>
    public static bool IsMainFree => !WeakGuide.OverlapsMain() && !UIRoot.IsOpening;

    public override void InitData()
    {
        foreach (GuideUnlockConfig row in GuideUnlockConfigTable.Ins.Rows) GuideUnlockDic.Add(row.TypeId, row.Parse());
        guideUiView = UIRoot.ShowUI<GuideUIView>();
    }

    public override void AddEvent()
    {
        Handle(Game.GuideInfoList, GuideInfo);
        Handle(Game.GuideInfoStart, GuideStartInfo);
        Handle(Game.GuideInfoFinish, GuideFinishInfo);
        Listen(EventID.ROLE_ENTER_GAME, EnterGame);
        Listen(EventID.MainQuestUpdate, CheckGuideUnlock);
        Listen(EventID.MODULE_UNLOCK, ModuleUnlock);
        Listen(EventID.HERO_LEVEL_UP, HeroLevelUp);
        Listen(EventID.ITEM_CHANGE, ItemChanged);
        Listen(EventID.MAIN_BATTLE_LOSE, MainBattleLose);
        Listen(EventID.GAMEMODE_CHANGE, GameModeChanged);
    }

    public override void ResetData()
    {
        enterGame = IsWaiting = _isPutOff = _hasLost = _hasLeft = false;
        CompleteGuide = [];
        FinishGuide();
    }

    public override void Update()
    {
        if (!enterGame || !GuideController.Exists()) return;
        _hasLeft = GameIdleMgr.IsAway || (_hasLeft && _isPutOff && !IsMainFree);
        if (_isPutOff && CanBegin) CheckGuideUnlock();
        if (_hasLost && !IsGuiding && !_hasLeft && IsMainFree) ExplainDefeat();
        if (IsGuiding) HoldBattle(!GameIdleMgr.IsAway);
        GuideController.OnUpdate();
    }

    public bool IsCompleteGuide(int group) => CompleteGuide.Contains(group);

    // ---- What is due

    public void CheckGuideUnlock()
    {
        if (!enterGame || IsGuiding) return;
        int due = GuideGroup != 0 && !IsCompleteGuide(GuideGroup) ? GuideGroup : FirstUnlocked();
        IsWaiting = due != 0;
        _isPutOff = IsWaiting && !CanBegin;
        if (IsWaiting && !_isPutOff) RequestStartGuide(due);
        else if (GuideController.Exists()) GuideController.TaskUpdate();
    }

    private int FirstUnlocked() =>
        GuideUnlockDic.Values.FirstOrDefault(unlock => !IsCompleteGuide(unlock.GuideId) && CheckModuleUnlock(unlock))?.GuideId ?? 0;

    private bool CheckModuleUnlock(GuideUnlock unlock) => unlock.Condition switch
    {
        GuideCondition.Always => true,
        GuideCondition.ModuleOpen => ModuleLockMgr.Ins.IsOpen(unlock.CompleteValue),
        GuideCondition.ItemCount => ItemMgr.Ins.GetCount(unlock.CompleteValue) >= unlock.CompleteCount,
        GuideCondition.GroupFinished => IsCompleteGuide(unlock.CompleteValue),
        GuideCondition.HeroLevel => HeroMgr.Ins.GetHeroMaxLevel() >= unlock.CompleteValue,
        GuideCondition.MainQuest => CurMainQuestId == unlock.CompleteValue
            ? QuestMgr.Ins.GetMainQuestState() == QuestState.Claimable
            : CurMainQuestId > unlock.CompleteValue,
        _ => false,
    };

    private void EnterGame()
    {
        enterGame = true;
        CheckGuideUnlock();
    }

    private void ModuleUnlock(int module) => CheckGuideUnlock();

    private void HeroLevelUp(int heroId, int levelBefore) => CheckGuideUnlock();

    private void ItemChanged(int itemId, long before, long now)
    {
        if (itemId is ItemId.Ore or ItemId.ExpStone) CheckGuideUnlock();
    }

    /// <summary>Behind a group that he had left he has seen none, and after the greeting he could do nothing about it.</summary>
    private void MainBattleLose() => _hasLost |= !IsGuiding;

    private void ExplainDefeat()
    {
        _hasLost = false;
        if (!IsCompleteGuide(GuideUnlockConfigTable.DefeatGuideId)) RequestStartGuide(GuideUnlockConfigTable.DefeatGuideId);
    }

    /// <summary>
    /// A fight that begins in the middle of a group, such as a raid resumed at login, goes first; the group begins anew.
    /// </summary>
    private void GameModeChanged(GameModeTypes mode)
    {
        if (mode != GameModeTypes.MainGame && CurGuideId != 0) EndGroup(unfinished: GuideGroup);
    }

    // ---- The server

    public void RequestStartGuide(int group)
    {
        if (!IsGuiding) MessageLog.Send(nameof(GuideMgr), Game.GuideInfoStart, new C2SGuideStart { DoingId = group });
    }

    public void RequestFinishGuide(int group) =>
        MessageLog.Send(nameof(GuideMgr), Game.GuideInfoFinish, new C2SGuideFinish { FinishId = group });

    private void GuideInfo(ByteBuf buffer)
    {
        S2CGuideList list = MessageLog.Read<S2CGuideList>(nameof(GuideMgr), buffer);
        CompleteGuide = [.. list.FinishIds];
        if (!IsGuiding) GuideGroup = list.DoingId;
    }

    private void GuideStartInfo(ByteBuf buffer)
    {
        if (IsGuiding) return;
        GuideGroup = MessageLog.Read<S2CGuideStart>(nameof(GuideMgr), buffer).DoingId;
        // A fight may have begun while the answer was on its way.
        IsWaiting = _isPutOff = !CanBegin;
        if (!_isPutOff) SetGuideGroup(GuideGroup);
        if (IsGuiding) EventDispatcher.TriggerEvent(EventID.GUIDE_START);
    }

    private void GuideFinishInfo(ByteBuf buffer)
    {
        CompleteGuide = [.. MessageLog.Read<S2CGuideFinish>(nameof(GuideMgr), buffer).FinishIds];
        if (isRealOver) EndGroup();
    }

    // ---- A group

    public void SetGuideGroup(int group)
    {
        CurGuideId = GuideConfigTable.Ins.GetGuideIdByGroup(group);
        IsGuiding = CurGuideId != 0;
        GuideGroup = IsGuiding ? group : 0;
        if (!IsGuiding)
        {
            LogUtil.Error($"The guide's group {group} has no steps");
            return;
        }
        LogUtil.Debug($"引导组开始{group}");
        StartGuide();
        HoldBattle(true);
    }

    /// <summary>For who reads, and not for who has left the game to itself.</summary>
    private static void HoldBattle(bool holds)
    {
        if (holds == MainStageMgr.Ins.isFouce) return;
        if (holds) MainStageMgr.Ins.PauseGame(true);
        else MainStageMgr.Ins.ResumeGame(true);
    }

    private void EndGroup(int unfinished = 0)
    {
        FinishGuide();
        GuideGroup = unfinished;
        EventDispatcher.TriggerEvent(EventID.GUIDE_COMPLETE);
        EventDispatcher.TriggerEvent(EventID.MODULE_CHECK_UNLOCK, (int)ConditionTypes.FinishGuide);
        CheckGuideUnlock();
    }

    public void FinishGuide()
    {
        EndStep();
        (CurConfig, _saved, _missedView) = (null, null, null);
        GuideGroup = CurGuideId = 0;
        // The answer to an early save may be so late that it ends the group; the real one must not end the next.
        IsGuiding = isRealOver = false;
        MainStageMgr.Ins.ResumeGame(true);
    }
}
