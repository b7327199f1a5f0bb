/*
 * Plays the level-up sound and shows the bonus and reward of the single level passed to Open.
 * StarMMainUIView opens it once for each level gained and waits for the event raised in Close
 * before it shows the next.
 */
namespace Kestrune.Client;

public sealed class StarMUpRewardUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public Text upLevel = null!, upAttr = null!, rewardName = null!, rewardText = null!;
    public IconImage rewardIcon = null!;
    public FlagButton btnConfirm = null!;
}

/// <summary>Announces one level that the star mine has reached.</summary>
public sealed class StarMUpRewardUIView : BaseUI<StarMUpRewardUIBingding>
{
    protected override string _resKey => "UIAssets/StarMine/StarMUpRewardUiView";

    public override object[] SampleArgs => [2];

    protected override void AddEvent() => Listen(_uib.btnConfirm.onClick, (_, _) => Leave(_uib.popupRoot));

    /// <summary>[mine level]</summary>
    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        SoundMgr.Ins.PlayByAudioId(SoundId.LevelUp);
        // The level must have a config and its reward an item row, as neither lookup is checked.
        MiningLevelConfig level = MiningLevelConfigTable.Ins.GetConfigItemById((int)args[0])!;
        ItemConfig item = ItemConfigTable.Ins.GetConfigItemById(level.ItemId)!;
        _uib.upLevel.Content = $"{level.TypeId}";
        _uib.upAttr.Content = $"掠夺奖励量+<color=#00FF00>{ExactBonus.Percent(level.MiningBonus)}</color>";
        _uib.rewardIcon.Picture = item.Icon;
        _uib.rewardName.Content = item.Name;
        _uib.rewardText.Content = $"x{level.Value}";
    }

    public override void Close(bool isDestroy)
    {
        base.Close(isDestroy);
        // Raised from Close and not from the button, so a close from elsewhere reports too.
        // Without it the main view would hold back all further levels until reopened. It comes
        // after the base call, so listeners run once that has finished.
        EventDispatcher.TriggerEvent(EventID.STARMINE_UPGRADEREWARDCLOSE);
    }
}
