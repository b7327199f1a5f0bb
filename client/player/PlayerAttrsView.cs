/*
 * Shows the eight buyable attributes and the hero's power, and keeps them current while the view
 * is shown. ShowView sets up the rows once, fills them from PlayerMgr and GameRules, and then
 * subscribes; HideView ends the subscriptions. From then on events drive the rows: a level-up
 * brings level, value and next cost, an attribute change brings the value alone, and a change of
 * power rewrites the number. AttrItemDic finds the row of an attribute, lockDic the row that waits
 * for it.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>The lower half of the main screen: the hero's power, and the eight attributes that coins buy.</summary>
public sealed class PlayerAttrsView : UIParts
{
    /// <summary>Free below for the bottom menu, and above for the ground that the fight stands on.</summary>
    private const float MenuHeight = 126.9f, GroundHeight = 28;

    private const float FlashSeconds = 0.2f;

    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Guards InitRows, because a second run would add the same keys to AttrItemDic and throw.
    /// </summary>
    private bool isInit;

    public GameObject attrsView = null!;
    public RectTransform fightIcon = null!;
    public Text fighting = null!;
    public AttrItem attackItem = null!, hpItem = null!, restoreHpItem = null!, atkSpeedItem = null!;
    public AttrItem critRateItem = null!, critDamageItem = null!, doubleHitRateItem = null!, tripleHitRateItem = null!;

    /// <summary>The rows by attribute key, in the order in which they are offered.</summary>
    public OrderedDictionary<string, AttrItem> AttrItemDic { get; } = [];

    /// <summary>Locked rows by the attribute that opens them.</summary>
    public Dictionary<string, AttrItem> lockDic { get; } = [];

    /// <summary>Stretches a panel from the menu up to the strip of ground below the fighters.</summary>
    public static void FillLowerHalf(RectTransform panel)
    {
        (panel.AnchorMin, panel.AnchorMax) = (panel.AnchorMin with { Y = 0 }, panel.AnchorMax with { Y = 0.5f });
        (panel.OffsetMin, panel.OffsetMax) = (panel.OffsetMin with { Y = MenuHeight }, panel.OffsetMax with { Y = -GroundHeight });
    }

    public void ShowView()
    {
        if (!isInit) InitRows();
        attrsView.SetActive(true);
        FillLowerHalf(attrsView.Rect);

        RefreshAll();
        OnFightChange();
        NumberMotion.Breathe(fightIcon);
        // Ended before listening again, so that showing the view twice without hiding it does not
        // leave two handlers on each event.
        _subscriptions.End();
        _subscriptions.Listen(EventID.ATTR_LEVEL_UP, OnAttrLevelUp);
        _subscriptions.Listen(EventID.ATTR_LEVEL_UP_CROWD, OnAttrLevelUpCrowd);
        _subscriptions.Listen(EventID.ATTR_CHANGE, OnAttrChange);
        _subscriptions.Listen(EventID.FIGHT_CHANGE, OnFightChange);
        EventDispatcher.TriggerEvent(EventID.COMMONUI_REPAIR);
    }

    public void HideView()
    {
        attrsView.SetActive(false);
        _subscriptions.End();
    }

    /// <summary>
    /// Goes through HideView so that the subscriptions end with the view and no event reaches its
    /// rows afterwards.
    /// </summary>
    protected override void OnDestroy() => HideView();

    private void InitRows()
    {
        isInit = true;
        AttrItemDic.Add("attack", attackItem);
        AttrItemDic.Add("hp", hpItem);
        AttrItemDic.Add("restoreHp", restoreHpItem);
        AttrItemDic.Add("atkSpeed", atkSpeedItem);
        AttrItemDic.Add("critRate", critRateItem);
        AttrItemDic.Add("critDmgPercent", critDamageItem);
        AttrItemDic.Add("doubleHitRate", doubleHitRateItem);
        AttrItemDic.Add("tripleHitRate", tripleHitRateItem);
        foreach ((string key, AttrItem row) in AttrItemDic)
        {
            row.InitItem(this, key);
            // Filed under the attribute waited for, not under the row's own key. If two rows named
            // the same one, the later would replace the earlier.
            if (row.UnlockKey.Length > 0) lockDic[row.UnlockKey] = row;
        }
    }

    /// <summary>
    /// The number shown comes from GameRules. It is not the base value that PlayerMgr returns,
    /// which RefreshAll drops, taking only level and cost from there.
    /// </summary>
    private static string ValueOf(AttrItem row) => GameRules.GetPlayerAttrForDisplay(row.AttrId);

    private void RefreshAll()
    {
        foreach ((string key, AttrItem row) in AttrItemDic)
        {
            PlayerMgr.Ins.GetLevelAttrByAttrKey(key, out int level, out string cost);
            row.SetAttrValue(level, ValueOf(row), cost);
        }
        SortItem();
    }

    /// <summary>Puts what can be bought first. A hold ends with it: another row may lie under the finger now.</summary>
    public void SortItem()
    {
        // Only rows that are neither locked nor at their maximum get a place, counted up in
        // dictionary order. With attack at its maximum and hp and restoreHp open, hp gets 0 and
        // restoreHp 1.
        int place = 0;
        foreach (AttrItem row in AttrItemDic.Values)
            if (row is { isLock: false, isMax: false }) row.Transform.SiblingIndex = place++;
        EndHold();
    }

    internal static void EndHold()
    {
        if (!AnimatedButtonEx.curLongPress.Exists()) return;
        AnimatedButtonEx held = AnimatedButtonEx.curLongPress;
        // The shared reference is cleared before the hold is ended, so whatever EndLongPress sets
        // off no longer finds this button as the held one.
        AnimatedButtonEx.curLongPress = null;
        held.EndLongPress();
    }

    private void OnFightChange()
    {
        fighting.Content = AttrUtil.Short(GameRules.player?.Fight ?? BigInteger.Zero);
        // Jumps at each change of power, a loss included, and also when the view is shown.
        NumberMotion.Pop(fighting.Transform);
    }

    private void OnAttrLevelUp(string key, int newLevel, string nextCost)
    {
        if (!AttrItemDic.TryGetValue(key, out AttrItem? row)) return;
        row.LightGoActive(FlashSeconds);
        row.SetAttrValue(newLevel, ValueOf(row), nextCost);
        // The new level may be what another row waits for. If a row's UnlockKey is "attack" and
        // attack reaches 5, that row is told 5.
        if (lockDic.TryGetValue(key, out AttrItem? waiting)) waiting.OnLockLevelUp(newLevel);
    }

    /// <summary>
    /// Comes from PlayerMgr when a purchase is asked for while another is still on its way. Nothing
    /// was bought, so the row only flashes and keeps its numbers.
    /// </summary>
    private void OnAttrLevelUpCrowd(string key)
    {
        if (AttrItemDic.TryGetValue(key, out AttrItem? row)) row.LightGoActive(FlashSeconds);
    }

    private void OnAttrChange(string key)
    {
        // The key "All" stands for each row at once. Level and cost are not passed here, since
        // only the value has changed.
        if (key == "All")
        {
            foreach (AttrItem row in AttrItemDic.Values) row.SetAttrValue(ValueOf(row));
        }
        else if (AttrItemDic.TryGetValue(key, out AttrItem? row))
        {
            row.SetAttrValue(ValueOf(row));
        }
    }
}
