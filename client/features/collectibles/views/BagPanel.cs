namespace Kestrune.Client;

public abstract class BagPanelBinding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public CollectibleCell BagItem = null!;
    public ScrollViewNevigation ScollRect = null!;
    public AnimatedButton ZhaoHuanBtn = null!;
}

/// <summary>A panel with a cell for every item of a kind, owned or not.</summary>
public abstract class BagPanel<TBinding> : BaseUI<TBinding> where TBinding : BagPanelBinding, new()
{
    protected readonly Dictionary<int, CollectibleCell> bagItemTemps = [];

    protected abstract CollectibleKind Kind { get; }
    protected abstract Holding HoldingOf(int itemId);

    /// <summary>Adds what this panel shows of an item besides its tile.</summary>
    protected abstract void ShowCell(CollectibleCell cell, Holding item);

    protected abstract void onSelectItem(int itemId);

    protected override void AddEvent() => Listen(_uib.ZhaoHuanBtn.onClick, _ => onClickZhaoHuan());

    private void onClickZhaoHuan()
    {
        UIRoot.GetSingleUI<MainUIView>()?.OpenShop("OpenSummonShop", []);
        Close(true);
        SoundMgr.Ins.PlayByAudioId(SoundId.Click);
    }

    protected void InitBag() => _uib.BagItem.ShowRows(Kind.Ids.Select(HoldingOf), (cell, item) =>
    {
        bagItemTemps[item.Id] = cell;
        cell.Show(item);
        cell.Tile.Button.onClick.SetListener((_, _) => onSelectItem(item.Id));
        ShowCell(cell, item);
    });

    /// <summary>The cell of the owned item that comes last in the catalogue, brought into sight for the guide.</summary>
    /// <param name="isSpare">Of those that are not worn.</param>
    protected CollectibleCell? BestCell(bool isSpare = false)
    {
        int best = Kind.Ids.LastOrDefault(id => HoldingOf(id) is { IsOwned: true } item && !(isSpare && item.IsWorn));
        CollectibleCell? cell = bagItemTemps.GetValueOrDefault(best);
        if (cell != null) _uib.ScollRect.JumpTo(cell.Rect);
        return cell;
    }
}
