/*
 * Shows the bag, the chosen necklace and the buttons that act on it. SetSelect is the centre: it
 * settles which id is chosen, then redraws detail, bag and buttons from NecklaceMgr. A click on a
 * button goes through Ask, which either refuses with a reason or sends the request. The view
 * changes nothing by itself after that; it waits for the events that NecklaceMgr raises on a reply
 * and then redraws.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class NecklaceUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public NecklaceDetail Detail = null!;
    public ItemTileParts BagItem = null!;
    public GameObject[] Empty = null!;
    public Text CapacityTxt = null!, YieldTxt = null!;
    public AnimatedButton DecomposeBtn = null!, DecomposeBatchBtn = null!, EquipBtn = null!, TakeoffBtn = null!;
    public AnimatedButton LevelupBtn = null!, LevelupMaxBtn = null!;
    public FlagButton CloseBtn = null!;
}

/// <summary>The bag of necklaces, with the chosen one above it.</summary>
public sealed class NecklaceUIView : BaseUI<NecklaceUIBingding>
{
    private const int SmallestYield = 5;

    private int selectNecklaceId;

    protected override string _resKey => "UIAssets/Equip/NecklaceUIView";

    private static NecklaceMgr Mgr => NecklaceMgr.Ins;
    private static bool HasSpare => Mgr.Items.Keys.Any(Mgr.CanDecompose);

    private NecklaceObj? Selected => Mgr.GetNecklaceData(selectNecklaceId);
    /// <summary>
    /// Also true with an empty bag, where both ids are 0. Code that needs a real necklace must look
    /// at Selected as well.
    /// </summary>
    private bool IsWorn => selectNecklaceId == Mgr.Dress;

    protected override void Open(object[] args)
    {
        // With nothing worn this passes 0, and SetSelect falls back to the first of the bag.
        SetSelect(Mgr.Dress);
        Enter(_uib.popupRoot);
    }

    protected override void AddEvent()
    {
        Listen(_uib.CloseBtn.onClick, (_, _) => Leave(_uib.popupRoot));
        Listen(_uib.Detail.GouBtn.onValueChanged, _ => onClickGou());
        Listen(_uib.LevelupBtn.onClick, _ => onClickLevelup());
        Listen(_uib.LevelupMaxBtn.onClick, _ => onClickLevelup());
        Listen(_uib.DecomposeBtn.onClick, _ => onClickDecompose());
        Listen(_uib.EquipBtn.onClick, _ => onClickEquip());
        Listen(_uib.TakeoffBtn.onClick, _ => onClickTakeoff());
        Listen(_uib.DecomposeBatchBtn.onClick, _ => onClickDecomposeBatch());
        Listen(EventID.EQUIP_CHANGE, onEquipChange);
        Listen(EventID.EQUIP_DRESS, onEquipChange);
        Listen(EventID.NECKLACE_LEVELUP, onLevelUp);
    }

    /// <summary>
    /// Points the guide at the bag cell, and answers null for other flags or while the bag is
    /// empty.
    /// </summary>
    public override Transform? GetGuideTransform(string flag) =>
        flag == "Maxlevelxianglian" && Mgr.Items.Count > 0 ? _uib.BagItem.Transform : null;

    /// <summary>In the place of one that is gone, the first of the bag.</summary>
    private void SetSelect(int necklaceId)
    {
        // If the chosen 7 was decomposed and the bag holds 3 and 9, the choice becomes 3; an empty
        // bag gives 0 and Selected is null. The id must be set before the redraws below, which all
        // read it.
        selectNecklaceId = Mgr.ExistNecklace(necklaceId) ? necklaceId : Mgr.Items.Keys.FirstOrDefault();
        _uib.Detail.Show(Selected);
        InitBag();
        InitBtn();
    }

    private void InitBag()
    {
        _uib.CapacityTxt.Content = $"{Mgr.Items.Count}/{InitConfigTable.Ins.GetNecklaceCapacity()}";
        foreach (GameObject hint in _uib.Empty) hint.SetActive(Mgr.Items.Count == 0);
        _uib.BagItem.ShowRows(Mgr.Items.Values, (tile, necklace) =>
        {
            // A click on a tile comes back to SetSelect, so the marks of all tiles are drawn anew.
            tile.Show(necklace, SetSelect);
            tile.IsChosen = necklace.NecklaceId == selectNecklaceId;
            tile.IsWorn = necklace.NecklaceId == Mgr.Dress;
        });
    }

    private void InitBtn()
    {
        // Without a choice this is false, so the normal button stays visible with price 0, and is
        // switched off below.
        bool isAtTop = Selected?.IsAtTop ?? false;
        _uib.LevelupMaxBtn.GameObject.SetActive(isAtTop);
        _uib.LevelupBtn.GameObject.SetActive(!isAtTop);
        _uib.LevelupBtn.ShowPrice(InitConfigTable.Ins.GetNecklaceResId(), Selected?.StrengthCost ?? 0);
        // The assignment inside the argument sets the button's own state and its look from the
        // same test.
        _uib.LevelupBtn.ShowUsable(_uib.LevelupBtn.interactable = Selected != null);

        _uib.YieldTxt.Content = $"+{Selected?.Yield ?? SmallestYield}";
        _uib.DecomposeBtn.ShowUsable(Mgr.CanDecompose(selectNecklaceId));
        _uib.DecomposeBatchBtn.ShowUsable(HasSpare);
        _uib.TakeoffBtn.GameObject.SetActive(IsWorn);
        // With an empty bag IsWorn is true, so this button is the one on show, and it must look
        // unusable.
        _uib.TakeoffBtn.ShowUsable(Selected != null);
        _uib.EquipBtn.GameObject.SetActive(!IsWorn);
    }

    private void onClickGou() => _uib.Detail.Show(Selected);

    private void onClickDecompose() => Ask(Mgr.ReqNecklaceDecompose, IsWorn ? "穿戴中的项链不可分解" : null);

    private void onClickEquip() => Ask(Mgr.ReqNecklacePuton, IsWorn ? "不可重复装备" : null);

    private void onClickTakeoff() => Ask(Mgr.ReqNecklaceTakeoff, IsWorn ? null : "尚未装备");

    /// <summary>
    /// The top level is tested first because CanStrength is false there too, and the player would
    /// be told that currency is short.
    /// </summary>
    private void onClickLevelup() => Ask(Mgr.ReqNecklaceStrength,
        Selected?.IsAtTop == true ? "已满级" : Mgr.CanStrength(selectNecklaceId) ? null : "货币不足");

    /// <summary>Asks the server about the chosen necklace, unless something speaks against it.</summary>
    private void Ask(Action<int> request, string? objection)
    {
        // Comes before the objection, since with an empty bag IsWorn is true and the objection
        // would speak of a worn necklace.
        if (Selected == null) Asking.Refuse("未获得该项链");
        else if (objection != null) Asking.Refuse(objection);
        else Asking.Send(() => request(selectNecklaceId));
    }

    private static void onClickDecomposeBatch()
    {
        // This opens a window and sends no request to the server, hence waits: false.
        if (HasSpare) Asking.Send(() => UIRoot.ShowUI<NecklaceDecomposeUIView>(), waits: false);
        else Asking.Refuse("没有可分解的项链");
    }

    private void onEquipChange()
    {
        // The events are taken as the reply to the pending question, so it is closed before the
        // redraw.
        Asking.Answered();
        SetSelect(selectNecklaceId);
    }

    private void onLevelUp()
    {
        Asking.Tell("项链强化等级提升");
        // Strengthening a necklace that is not worn raises neither of the equip events, so the
        // question has to be closed and the view redrawn from here.
        onEquipChange();
        _uib.Detail.Celebrate();
        SoundMgr.Ins.PlayByAudioId(SoundId.LevelUp);
    }
}
