/*
 * Shows one dungeon and lets the player pick a level, enter it or sweep it. Opening resolves the
 * level, and Select stores it in DungeonMgr's cache and redraws; a list update redraws without
 * changing the level. The zombie dungeon shows a damage record where the others show levels.
 * Entering spends a key first and falls back to an advert, while sweeping goes on to
 * DungeonSweepUIView or to the club offer. The window leaves once the event for an entered dungeon
 * arrives.
 */
namespace Kestrune.Client;

public sealed class DungeonUIBingding : BaseUIBinding
{
    public RectTransform PopupRoot = null!;
    public DungeonHeads titleBgList = null!;
    public Text dungeonName = null!, levelGrey = null!, levelLight = null!;
    public Text rewardCount = null!, recordText = null!, rewardLevel = null!;
    public IconImage titleIcon = null!, rewardIcon = null!;
    public GameObject btnLeft = null!, greyRoot = null!, lightRoot = null!, adGo = null!;
    public GameObject commonRoot = null!, zombieStageRoot = null!;
    public Image btnRight = null!;
    public FlagButton btnEnter = null!, btnSaodan = null!;
    public RescItemScript rescItem = null!;

    /// <summary>It does nothing, so nobody sees it.</summary>
    public FlagButton btnTips = null!;
}

/// <summary>One dungeon: its levels, what they pay, and the ways in.</summary>
public sealed class DungeonUIView : BaseUI<DungeonUIBingding>
{
    /// <summary>
    /// Tints the right arrow on the newest level, where the arrow still shows but a click only
    /// brings a message.
    /// </summary>
    private static readonly Color _noFurther = new(166, 166, 166);

    private DungeonConfig dungeonConfig = null!;
    private int curDungeonId, selectLevel;

    protected override string _resKey => "UIAssets/Dungeon/DungeonEnterUiView";

    public override object[] SampleArgs => [DungeonConfigTable.Boss];

    private static DungeonMgr Mgr => DungeonMgr.Ins;
    private int passLevelCount => Mgr.GetPassLevelCount(curDungeonId);
    private int maxLevel => DungeonConfigTable.Ins.LevelCount(curDungeonId);
    /// <summary>
    /// Level 3 has the id curDungeonId + 3. DungeonGameMode takes the level off again to find the
    /// dungeon, so both must keep to this sum.
    /// </summary>
    private int StageId => curDungeonId + selectLevel;
    private bool IsZombie => curDungeonId == DungeonConfigTable.Zombie;
    /// <summary>
    /// With 4 levels passed, level 5 is the newest. Once the last level is passed, no level up to
    /// maxLevel meets this, so the last one is drawn as passed.
    /// </summary>
    private bool IsNewest => selectLevel == passLevelCount + 1;

    /// <summary>[dungeon id, (level; 0 for the one shown last, or else the newest)]</summary>
    protected override void Open(object[] args)
    {
        Enter(_uib.PopupRoot);
        curDungeonId = (int)args[0];
        dungeonConfig = DungeonConfigTable.Ins.GetConfigItemById(curDungeonId)!;
        _uib.titleBgList.Show(dungeonConfig);
        _uib.dungeonName.Content = dungeonConfig.DungeonName;
        _uib.titleIcon.SetIconKey(ItemConfigTable.Ins.GetItemIcon(dungeonConfig.ShowIcon));
        _uib.rewardIcon.SetIconKey(ItemConfigTable.Ins.GetItemIcon(dungeonConfig.ShowIcon));
        _uib.rescItem.ShowItemCount(ItemConfigTable.Ins.GetItemIcon(dungeonConfig.TicketId), "", isAd: false);
        _uib.commonRoot.SetActive(!IsZombie);
        _uib.zombieStageRoot.SetActive(IsZombie);

        // Only an argument list of exactly two, with an int second, names a level; anything else
        // counts as 0.
        int level = args is [_, int asked] ? asked : 0;
        // Without a remembered level, 4 passed out of 10 opens level 5, and 10 out of 10 opens
        // level 10, since the cap keeps it from pointing at level 11.
        if (level == 0) level = Mgr.SelectLevelCache.GetValueOrDefault(curDungeonId, Math.Min(passLevelCount + 1, maxLevel));
        Select(level);
    }

    protected override void AddEvent()
    {
        // This also closes the window when a raid sweep was started from the sweep window above
        // it.
        Listen<int, int>(EventID.DUNGEON_ENTERDUNGEON, (_, _) => Leave(_uib.PopupRoot));
        // It opens again as soon as a fight is left, before the list has told what that changed.
        Listen(EventID.DUNGEON_LISTUPDATE, Refresh);
        ListenToFlags((flag, _) =>
        {
            switch (flag)
            {
                case "Left": Select(selectLevel - 1); break;
                // Must stand before the plain "Right" case, which would otherwise step past the
                // newest level.
                case "Right" when IsNewest: Asking.Tell("已在最新关卡"); break;
                case "Right": Select(selectLevel + 1); break;
                case "Enter": OnClickEnter(); break;
                case "Sweep": OnClickSweep(); break;
                case "close": Leave(_uib.PopupRoot); break;
            }
        });
    }

    /// <summary>
    /// Takes the level as given, without clamping. For dungeons with levels the range is kept by
    /// ShowLevel, which hides the left arrow at level 1 and the right one at maxLevel, and by the
    /// newest-level case in AddEvent.
    /// </summary>
    private void Select(int level)
    {
        // Stored per dungeon in the shared manager, so a later Open without a level comes back to
        // this one.
        Mgr.SelectLevelCache[curDungeonId] = selectLevel = level;
        Refresh();
    }

    private void Refresh()
    {
        bool hasTickets = Mgr.GetDetail(curDungeonId).RemainKeys != 0;
        _uib.rescItem.ShowTickets(dungeonConfig);
        _uib.adGo.SetActive(!hasTickets);
        // Governs the button's look by the same two conditions that OnClickEnter checks again on
        // the click: a key, or an advert left today.
        _uib.btnEnter.ShowUsable(hasTickets || Mgr.GetTicketAdsLeft(curDungeonId) > 0);
        _uib.btnSaodan.ShowUsable(Mgr.HasSweepRecord(curDungeonId));
        if (IsZombie) ShowRecord();
        else ShowLevel();
    }

    private void ShowLevel()
    {
        _uib.btnLeft.SetActive(selectLevel > 1);
        _uib.btnRight.GameObject.SetActive(selectLevel < maxLevel);
        _uib.btnRight.Color = IsNewest ? _noFurther : Color.White;
        _uib.levelGrey.Content = _uib.levelLight.Content = $"{selectLevel}";
        _uib.lightRoot.SetActive(IsNewest);
        _uib.greyRoot.SetActive(!IsNewest);
        _uib.rewardCount.Content = RewardText();
    }

    /// <summary>
    /// The Hero dungeon shows a necklace level that depends on membership, but falls through to the
    /// stage's reward if the raid has no row. A stage that is not found gives an empty text.
    /// Diamonds are written out in full, other rewards in short form.
    /// </summary>
    private string RewardText()
    {
        if (curDungeonId == DungeonConfigTable.Hero && HeroRaidConfigTable.Ins.Find(StageId) is { } raid)
            return $"{Raid.NecklaceLevel(raid, PlayerMgr.Ins.IsMember)}级";
        if (DungeonStage.Find(ConfigTables.Client, StageId) is not { } stage) return "";
        return dungeonConfig.ShowIcon == ItemId.Diamond ? $"{stage.Reward}" : AttrUtil.Short(stage.Reward);
    }

    private void ShowRecord()
    {
        _uib.recordText.Content = $"最高记录：{Mgr.DamageRecordText}";
        _uib.rewardLevel.Content = $"{Mgr.GetDetail(curDungeonId).BossLevelRecord}";
        _uib.rewardCount.Content = "按分数比例发放";
    }

    private void OnClickEnter()
    {
        // The flag lives on the shared manager and DungeonSweepUIView sets it for a raid, so a
        // plain entry has to clear what an earlier sweep left behind.
        Mgr.isJijieSweep = false;
        (int dungeonId, int stageId, int adId) = (curDungeonId, StageId, Mgr.GetTicketAdId(curDungeonId));
        // A key is used before any advert, with 0 as the advert id. The advert's callback runs
        // later and uses the ids copied at the click, so it does not depend on what the window
        // shows by then.
        if (Mgr.GetDetail(dungeonId).RemainKeys >= 1) Mgr.ReqEnterDungeon(dungeonId, stageId, 0);
        else if (Mgr.GetTicketAdsLeft(dungeonId) < 1) Asking.Tell("副本入场次数不足");
        else WatchAdUIView.Ask(adId, () => Mgr.ReqEnterDungeon(dungeonId, stageId, adId), "收看广告，获得副本入场次数！");
    }

    private void OnClickSweep()
    {
        // Membership is checked before the record, so a player who may not sweep gets the club
        // offer even with nothing to sweep. The zombie has no levels and passes 0 as its stage.
        if (!Mgr.CanSweep) OfferClub();
        else if (Mgr.HasSweepRecord(curDungeonId)) UIRoot.ShowUI<DungeonSweepUIView>(curDungeonId, IsZombie ? 0 : StageId);
        else Asking.Tell(IsZombie ? "当前没有可扫荡的记录，请先进行挑战" : "当前没有可扫荡的关卡，请先进行挑战");
    }

    /// <summary>
    /// Hidden charging comes first, so the club window is not opened then even if its module is
    /// unlocked. A locked module answers with its own tip.
    /// </summary>
    private static void OfferClub()
    {
        if (PlayerMgr.Ins.HideCharge) Asking.Tell("扫荡功能暂未开放~");
        else if (ModuleLockMgr.Ins.IsOpen(ModuleId.Club)) UIRoot.ShowUI<ClubVipUIView>();
        else Asking.Tell(ModuleLockMgr.Ins.TipOf(ModuleId.Club));
    }
}
