/*
 * Lets the player mark necklaces and dismantle them in one request. The marks live in
 * selectItemIds, and Redraw derives the count, the total reward and the tiles from it, so every
 * change to the list has to be followed by Redraw. The button for dismantling hands Decompose to
 * Asking.Send, and Decompose makes the request.
 */
namespace Kestrune.Client;

public sealed class NecklaceDecomposeUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public ItemTileParts BagItem = null!;
    public Text SelectTxt = null!, CointTxt = null!;
    public AnimatedButton AutoSelectBtn = null!, DecomposeBatchBtn = null!;
    public FlagButton CloseBtn = null!;
}

/// <summary>Dismantles several necklaces at once. The worn one is not offered.</summary>
public sealed class NecklaceDecomposeUIView : BaseUI<NecklaceDecomposeUIBingding>
{
    private List<int> selectItemIds = [];

    protected override string _resKey => "UIAssets/Equip/NecklaceDecomposeUIView";

    private static NecklaceMgr Mgr => NecklaceMgr.Ins;

    protected override void Open(object[] args)
    {
        Redraw();
        Enter(_uib.popupRoot);
    }

    protected override void AddEvent()
    {
        Listen(_uib.CloseBtn.onClick, (_, _) => Leave(_uib.popupRoot));
        Listen(_uib.AutoSelectBtn.onClick, _ => onClickAutoSelect());
        Listen(_uib.DecomposeBatchBtn.onClick, _ => onClickDecomposeBatch());
    }

    private void Redraw()
    {
        _uib.SelectTxt.Content = $"{selectItemIds.Count}已选择";
        _uib.CointTxt.Content = $"{selectItemIds.Sum(Mgr.GetDecomposeReward)}";
        _uib.BagItem.ShowRows(Mgr.Items.Values.Where(necklace => necklace.NecklaceId != Mgr.Dress), (tile, necklace) =>
        {
            tile.Show(necklace, onSelectItem);

            // Here the corner's tag names what will be dismantled.
            tile.IsChosen = tile.IsWorn = selectItemIds.Contains(necklace.NecklaceId);
        });
    }

    private void onSelectItem(int necklaceId)
    {
        // Remove returns false when the id was not marked, so one tap marks and the next unmarks:
        // with [4, 7], a tap on 7 leaves [4], another gives [4, 7] again.
        if (!selectItemIds.Remove(necklaceId)) selectItemIds.Add(necklaceId);
        Redraw();
    }

    private void onClickAutoSelect()
    {
        // Replaces the marks set by hand instead of adding to them; an empty result clears them
        // and tells the player so.
        selectItemIds = Mgr.GetWeakerIds();
        Redraw();
        if (selectItemIds.Count == 0) Asking.Refuse("没有符合条件的项链");
        else SoundMgr.Ins.PlayByAudioId(SoundId.Click);
    }

    private void onClickDecomposeBatch()
    {
        if (selectItemIds.Count == 0) Asking.Refuse("请选择需要分解的项链");
        else Asking.Send(Decompose);
    }

    private void Decompose()
    {
        // On true the view closes at once. On false it stays open with its marks, and the waiting
        // begun by Asking.Send is ended before the player is told.
        if (Mgr.ReqNecklaceDecomposeBatch(selectItemIds))
        {
            Close(true);
            return;
        }
        Asking.Answered();
        Asking.Tell("未拥有项链");
    }
}
