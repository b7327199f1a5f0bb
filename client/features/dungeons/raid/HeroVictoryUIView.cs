/*
 * Reports how a raid ended and leads the player out of it. Open unpacks the result and the gains,
 * fills the window from them and keeps the reward items in a field. The confirm handler reads that
 * field later to choose between the window of paid items and a direct return.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class HeroVictoryUIBingding : BaseUIBinding
{
    public GameObject victory = null!, fail = null!;
    public JijieLevelScript levelScript = null!;
    public NecklaceGrade qaIcon = null!;
    public ItemScript itemScripts = null!;
    public Text itemName = null!;
    public JijieAttrItemList attrTextList = null!;
    public FlagButton btnConfirm = null!;
}

/// <summary>The end of a raid: how far it went, and the necklace that it made.</summary>
public sealed class HeroVictoryUIView : BaseUI<HeroVictoryUIBingding>
{
    /// <summary>Stands in where a result names no necklace.</summary>
    private const int PlainItem = 10001;

    private List<ShowItem> rewardItems = [];

    protected override string _resKey => "UIAssets/Dungeon/HeroJijie/HeroVictoryUiView";

    public override object[] SampleArgs =>
        [new S2CNLDungeonLayerFightEnd { StageLayer = Raid.Layers, NecklaceItemId = 30010, Quality = 4 }, AttrRewardInfo.Samples];

    /// <summary>[the last layer's result, all that was gained]</summary>
    protected override void Open(object[] args)
    {
        (var result, var gains) = ((S2CNLDungeonLayerFightEnd)args[0], (List<AttrRewardInfo>)args[1]);
        (int itemId, int quality) = (result.NecklaceItemId == 0 ? PlainItem : result.NecklaceItemId, Math.Max(1, result.Quality));
        // Kept as the view's own list, because the confirm button needs it after Open has
        // returned.
        rewardItems = [.. result.RewardItems];

        // Only a result whose layer equals Raid.Layers counts as a victory; any other shows the
        // failed side.
        bool isVictory = result.StageLayer == Raid.Layers;
        _uib.victory.SetActive(isVictory);
        _uib.fail.SetActive(!isVictory);
        SoundMgr.Ins.PlayByAudioId(isVictory ? SoundId.NewHero : SoundId.Defeat);
        _uib.levelScript.SetLevel(result.StageLayer);
        _uib.qaIcon.Show(quality);
        // Both values have had their defaults applied: a result with item 0 and quality 0 is shown
        // as item 10001 at quality 1.
        _uib.itemScripts.SetItemInfoOnlyKuang(itemId, quality);
        _uib.itemName.Content = ItemConfigTable.Ins.GetConfigItemById(itemId)?.Name ?? "";
        _uib.attrTextList.ShowAttrList(JijieAttrItemInfo.Of(gains, Raid.ForNecklace, marksLatest: false));
    }

    protected override void AddEvent() => Listen(_uib.btnConfirm.onClick, (_, _) =>
    {
        Close(true);
        // With items to show, the return is left to the next window's close button.
        if (rewardItems.Count > 0) UIRoot.ShowUI<HeroWinRewardUIView>(rewardItems);
        else HeroStageGameMode.ReturnToWindow();
    });
}
