/*
 * Offers a club member a sweep and asks how many times to run it. Opening the window adds up the
 * remaining keys and usable adverts into a maximum, and each button flag then moves the chosen
 * count within that range. Confirming hands the count to DungeonMgr, except for the Hero dungeon,
 * where the count is hidden and one raid is entered instead.
 */
namespace Kestrune.Client;

public sealed class DungeonSweepUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public Text tips = null!, keyCount = null!, adCount = null!, countText = null!;
    public IconImage keyIcon = null!;
    public GameObject adRoot = null!, countRoot = null!, jijieRoot = null!;
    public FlagButton btnSweep = null!;
}

/// <summary>Lets a club member repeat his best result without a fight, and asks how often.</summary>
public sealed class DungeonSweepUIView : BaseUI<DungeonSweepUIBingding>
{
    /// <summary>
    /// maxCount is worked out once per Open, while Keys and Adverts are read afresh from the
    /// managers at each use. curCount stays within 0 and maxCount because it is written only in
    /// SetCount.
    /// </summary>
    private int curDungeonId, stageId, maxCount, curCount;

    protected override string _resKey => "UIAssets/Dungeon/DungeonSweepUiView";

    /// <summary>
    /// A stage id is the dungeon id plus the level, so this sample stands for level 1.
    /// </summary>
    public override object[] SampleArgs => [DungeonConfigTable.Boss, DungeonConfigTable.Boss + 1];

    private static DungeonMgr Mgr => DungeonMgr.Ins;
    private int Keys => Mgr.GetDetail(curDungeonId).RemainKeys;

    /// <summary>Adverts count only for somebody who need not watch them.</summary>
    private int Adverts => AdMgr.Ins.IsRemoveAd ? AdMgr.Ins.WatchesLeft(Mgr.GetTicketAdId(curDungeonId)) : 0;

    /// <summary>[dungeon id, the stage that a raid is swept on]</summary>
    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        (curDungeonId, stageId) = ((int)args[0], (int)args[1]);
        _uib.tips.Content = curDungeonId == DungeonConfigTable.Zombie
            ? $"英雄俱乐部会员可以以<color='#ebd5ae'>{Mgr.DamageRecordText}</color>快速通关丧尸之王直接获得奖励"
            : $"英雄俱乐部会员可以快速完成最新通关难度，当前最新通关难度为<color='#ebd5ae'>{Mgr.GetPassLevelCount(curDungeonId)}</color>";
        int ticket = DungeonConfigTable.Ins.GetConfigItemById(curDungeonId)!.TicketId;
        _uib.keyIcon.SetIconKey(ItemConfigTable.Ins.GetItemIcon(ticket));
        _uib.keyCount.Content = $"x{Keys}";
        _uib.adRoot.SetActive(AdMgr.Ins.IsRemoveAd);
        _uib.adCount.Content = $"x{Adverts}";
        // Sweep ignores curCount for the Hero dungeon, so no choice of a count is offered there.
        _uib.countRoot.SetActive(curDungeonId != DungeonConfigTable.Hero);
        _uib.jijieRoot.SetActive(curDungeonId == DungeonConfigTable.Hero);
        maxCount = Keys + Adverts;
        _uib.btnSweep.ShowUsable(maxCount > 0);
        // Must follow the assignment of maxCount, which SetCount clamps against. With 2 keys and 1
        // advert the window starts at 3/3.
        SetCount(maxCount);
    }

    protected override void AddEvent() => ListenToFlags((flag, _) =>
    {
        switch (flag)
        {
            case "Less": SetCount(curCount - 1); break;
            case "More": SetCount(curCount + 1); break;
            case "Min": SetCount(1); break;
            case "Max": SetCount(maxCount); break;
            case "Sweep" when curCount > 0: Sweep(); break;
            case "close": Leave(_uib.popupRoot); break;
        }
    });

    private void SetCount(int count)
    {
        // The lower bound is 0, not 1, so that an empty maximum still gives a valid range. With
        // maxCount 0, "Min" asks for 1 and gets 0, and the guard on "Sweep" then ignores the
        // click.
        curCount = Math.Clamp(count, 0, maxCount);
        _uib.countText.Content = $"{curCount}/{maxCount}";
    }

    private void Sweep()
    {
        if (curDungeonId != DungeonConfigTable.Hero)
        {
            Mgr.ReqSweepDungeon(curDungeonId, curCount);
        }
        else if (Keys >= 1 || Adverts >= 1)
        {
            // A raid is swept by entering it; the dungeon's window, which is still open below, starts it.
            Mgr.isJijieSweep = true;
            // The chosen stage may be the newest one, not yet passed. If level 5 is chosen and
            // level 4 is the last one passed, level 4 is entered.
            int cleared = Math.Min(stageId, Mgr.GetDetail(curDungeonId).CurrentPassedStage);
            // An advert id of 0 means that a key pays; the dungeon's advert id is sent only when
            // no key is left.
            Mgr.ReqEnterDungeon(curDungeonId, cleared, Keys >= 1 ? 0 : Mgr.GetTicketAdId(curDungeonId));
        }
        else
        {
            Asking.Tell("副本入场次数不足");
        }
    }
}
