/*
 * Runs the window of the digging pit. Moving the pointer previews the cells that the tool in
 * _curToolBtn would reach, and a release sends them through MinePitMgr as a request. When the dig
 * event comes back, ExcavateBlockCallback starts the miner's scene, and the scene's callbacks
 * redraw the cells at the moment of the blow. Clicks are ignored while _isDiging is set by a scene
 * or while the shaft is sinking.
 */
using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class MinePitUIBingding : BaseUIBinding
{
    public Transform PanelContent = null!;
    public FlagButton CloseBtn = null!, DesBtn = null!;
    public Text DeepText = null!;
    /// <summary>
    /// Paired by position with Tools in AddEvent, so the order must be drill, pickaxe, bomb.
    /// </summary>
    public MinePitResBtn[] ResBtnList = null!;
    public MinePitShaft Shaft = null!;
    public MinePitRayCast RayCast = null!;
    public GameObject ItemMask = null!;
    public MinePitDigActor DigActor = null!;
    public MinePitBurstEffectPool Bursts = null!;
    public MinePitRewardEffectPool Rewards = null!;
}

/// <summary>The digging pit: a tool is chosen or dragged, the server digs, and the tool shows how it went.</summary>
public sealed class MinePitUIView : BaseUI<MinePitUIBingding>
{
    private static readonly int[] Tools = [ItemId.Drill, ItemId.Pickaxe, ItemId.Bomb];

    private MinePitResBtn? _curToolBtn;
    private bool _isDiging;

    protected override string _resKey => "UIAssets/MinePit/MinePitUIView";

    private static MinePitMgr Pit => MinePitMgr.Ins;

    private MinePitShaft Shaft => _uib.Shaft;

    private MinePitResBtn? PickaxeIfHeld =>
        ItemMgr.Ins.GetCount(ItemId.Pickaxe) > 0 ? _uib.ResBtnList.First(button => button.ItemId == ItemId.Pickaxe) : null;

    private MinePitBlockView? CellUnderPointer => MinePitRayCast.GetOverUI<MinePitBlockView>(_uib.ItemMask);

    protected override void AddEvent()
    {
        Listen(_uib.CloseBtn.onClick, (_, _) => OnClickCloseBtn());
        Listen(_uib.DesBtn.onClick, (_, _) => OnClickDesBtn());
        Listen(_uib.RayCast.onPointerMove, OnMovePitItem);
        Listen(_uib.RayCast.onPointerUp, OnClickBlockItem);
        Listen(EventID.MinePitInfoUpdate, UpdateData);
        Listen(EventID.MinePitExcavateBlock, ExcavateBlockCallback);
        Listen(EventID.MinePitDeepUpdate, UpdateDeep);
        Listen<int, long, long>(EventID.ITEM_CHANGE, ItemUpdateHandler);
        Listen<int, List<ShowItem>>(EventID.AD_REWARD, AdRewardHandler);
        foreach ((MinePitResBtn button, int tool) in _uib.ResBtnList.Zip(Tools))
        {
            button.Init(tool);
            button.AddSelectedCallback(OnClickToolBtn);
        }
    }

    protected override void Open(object[] args)
    {
        // What a dig yielded while the window was closing is not shown now.
        Pit.DigEffectComplete();
        Shaft.InitMinePit(_uib.Bursts, _uib.Rewards);
        ShowDepth();
        UpdateData();
        Pit.ReqAddPickaxe();
        PopupMotion.Jump(_uib.PanelContent);
    }

    /// <summary>
    /// Outside a drag the hand goes back to the pickaxe, or to nothing when none is left, so a
    /// drill or bomb picked by a click must be picked again after each update.
    /// </summary>
    private void UpdateData()
    {
        // A tool in the hand stays the one that the release will use.
        if (!_uib.RayCast.IsDragging) OnClickToolBtn(PickaxeIfHeld);
        Shaft.UpdateData();
        OnMovePitItem();
    }

    private void ShowDepth() => _uib.DeepText.Content = $"{Shaft.CurDeep}m";

    private void OnClickCloseBtn() => Close(true);
    private static void OnClickDesBtn() => UIRoot.ShowUI<MinePitDesUIView>();

    /// <summary>Sinks row by row until the window has caught up with the depth.</summary>
    private void UpdateDeep()
    {
        // An event that comes during a sink may be dropped here, because the callback below calls
        // UpdateDeep again and compares with the latest Pit.Deep. Rows thus sink one after
        // another, never two at once.
        if (Shaft.IsDeepMoving || Shaft.CurDeep >= Pit.Deep) return;
        _uib.RayCast.ClearDrag();
        Shaft.SinkOneRow(() =>
        {
            ShowDepth();
            PopupMotion.Bounce(_uib.DeepText.Transform);
            _uib.RayCast.ReActive();
            OnMovePitItem();
            UpdateDeep();
        });
    }

    // ---- Tools

    private void OnClickToolBtn(MinePitResBtn? chosen)
    {
        _curToolBtn = chosen;
        foreach (MinePitResBtn button in _uib.ResBtnList) button.SetSelected(button == chosen);
    }

    private void ItemUpdateHandler(int itemId, long oldCount, long newCount)
    {
        if (!Tools.Contains(itemId)) return;
        foreach (MinePitResBtn button in _uib.ResBtnList) button.UpdateData();
        // Only an empty hand is filled, so a new pickaxe does not push out a chosen bomb or drill.
        if (_curToolBtn == null) OnClickToolBtn(PickaxeIfHeld);
    }

    private void AdRewardHandler(int adId, List<ShowItem> items)
    {
        if (_uib.ResBtnList.Any(button => button.AdId == adId)) RewardMgr.Ins.ShowReceived(items);
    }

    /// <summary>
    /// Serves both the preview and the request, so the cells shown are the cells sent.
    /// </summary>
    private List<int> RangeOf(int tool, MinePitBlockView aim) => PitGrid.Range(tool, PitGrid.Start(tool, aim.Index, Shaft.CurDeep));

    private void OnMovePitItem()
    {
        if (_curToolBtn is { ItemId: var tool } && !Shaft.IsDeepMoving && CellUnderPointer is { } aim)
            Shaft.Preview(RangeOf(tool, aim), tool);
        else
            Shaft.ClearMoveOnBlockItems();
    }

    // ---- Digging

    private void OnClickBlockItem()
    {
        if (_isDiging || Shaft.IsDeepMoving || CellUnderPointer is not { } cell) return;
        int? tool = _curToolBtn?.ItemId;
        // The order of these checks matters. A bomb or drill is sent even when aimed into the
        // dark. For a pickaxe or an empty hand the dark comes first, then collecting, which needs
        // no pickaxe, and only then the lack of a tool or of solid ground.
        if (tool is ItemId.Bomb or ItemId.Drill) Dig(tool.Value, cell);
        else if (cell.IsDimmed) Asking.Tell(tool == null ? "无法在黑暗处点击" : "无法在黑暗处挖掘");
        else if (Pit.CanCollect(cell.Index)) Dig(PitGrid.Collect, cell);
        else if (tool == null) Asking.Tell("镐头不足");
        else if (PitGrid.IsOpen(cell.BlockType)) Asking.Tell("无法在此处挖掘");
        else Dig(ItemId.Pickaxe, cell);
    }

    private void Dig(int tool, MinePitBlockView aim) => Pit.ReqDigBlock(RangeOf(tool, aim), tool);

    private void ExcavateBlockCallback()
    {
        // A collected cell, or a dig whose first cell is not in view, gets no scene: the cells are
        // redrawn at once.
        if (Pit.CurDigInfo is not { ItemId: not PitGrid.Collect } dig
            || Shaft.GetBlockViewByMineIndex(dig.BlockIndex[0]) is not { } start)
        {
            UpdateData();
            return;
        }
        _isDiging = true;
        Vector3 at = start.Transform.Position;
        if (dig.ItemId == ItemId.Pickaxe) _uib.DigActor.PlayPickaxeActor(at, Strike);
        else if (dig.ItemId == ItemId.Bomb) _uib.DigActor.PlayBombActor(at, Blast, EndDig);
        else _uib.DigActor.PlayDrillActor(at, step => Bore(dig, step), EndDig);
    }

    /// <summary>The next blow may follow while the miner still swings.</summary>
    private void Strike()
    {
        // The pickaxe scene takes no end callback, so the flag is cleared here, halfway through
        // the swing.
        EndDig();
        UpdateData();
    }

    private void Blast()
    {
        Shaft.Quake();
        UpdateData();
    }

    private void Bore(MinePitDigBlockInfo dig, int step)
    {
        // Steps 0 to DrillRows - 1 redraw one cell each, and the step after them bursts and
        // redraws everything. BlockIndex must therefore begin with the column's cells, from the
        // top down.
        if (step < PitGrid.DrillRows) Shaft.GetBlockViewByMineIndex(dig.BlockIndex[step])?.UpdateData();
        else Blast();
    }

    private void EndDig() => _isDiging = false;
}
