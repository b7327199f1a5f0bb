/*
 * Shows the reward of a win or sweep with a chest sound, and keeps the dungeon and level for
 * later. Confirming plays the window out; only then does OnGone announce a possible unlock and
 * open DungeonUIView again.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class DungeonWinUIBingding : BaseUIBinding
{
    public RectTransform PopupRoot = null!;
    public RescItemScript itemScript = null!;
    public Text rewardName = null!;
    public FlagButton BtnConfirm = null!;
}

/// <summary>What a win or a sweep has paid. It leads back to the dungeon's window.</summary>
public sealed class DungeonWinUIView : BaseUI<DungeonWinUIBingding>
{
    /// <summary>
    /// Kept from Open because OnGone needs them after the window has been left.
    /// </summary>
    private int dungeonId, level;

    protected override string _resKey => "UIAssets/Dungeon/DungeonWinUiView";

    public override object[] SampleArgs => [new ShowItem { ItemConfigId = ItemId.Diamond, Count = 320 }, DungeonConfigTable.Boss, 1];

    /// <summary>[reward, dungeon id, the level to show next]</summary>
    protected override void Open(object[] args)
    {
        Enter(_uib.PopupRoot);
        SoundMgr.Ins.PlayByAudioId(SoundId.Chest);
        (var reward, dungeonId, level) = ((ShowItem)args[0], (int)args[1], (int)args[2]);
        _uib.itemScript.ShowItemCount(ItemConfigTable.Ins.GetItemIcon(reward.ItemConfigId),
            AttrUtil.Short(AttrUtil.GetShowItemCount(reward)), isAd: false);
        // An item without a row leaves the name empty; the icon and count are still shown.
        _uib.rewardName.Content = ItemConfigTable.Ins.Find(reward.ItemConfigId)?.Name ?? "";
    }

    protected override void AddEvent() => Listen(_uib.BtnConfirm.onClick, (_, _) => Leave(_uib.PopupRoot, OnGone));

    private void OnGone()
    {
        // A dungeon that is not found, or whose PassCondition is 0 or less, triggers no check.
        if (DungeonConfigTable.Ins.Find(dungeonId) is { PassCondition: > 0 and var gate })
            EventDispatcher.TriggerEvent(EventID.MODULE_CHECK_UNLOCK, gate);
        // A level of 0 lets DungeonUIView choose the remembered or newest one.
        UIRoot.ShowUI<DungeonUIView>(dungeonId, level);
    }
}
