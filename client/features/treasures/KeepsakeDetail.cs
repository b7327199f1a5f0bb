/*
 * Leafs through the keepsakes of one type and shows the chosen one in full. A subclass calls
 * OpenType, which fetches the ids of the type, lets the caller choose the first and draws; after
 * that each arrow or tap on a cell changes SelectId and runs Refresh. Refresh fills what is common
 * to both kinds and then hands over to ShowSelected for the rest. SelectId must be one of _ids,
 * since the arrows look up its position there.
 */
namespace Kestrune.Client;

public abstract class KeepsakeDetailBinding : BaseUIBinding
{
    public RectTransform popupRoot = null!, EffectRoot = null!;
    public FlagButton LeftBtn = null!, RightBtn = null!, CloseBtn = null!;
    public IconImage ShowIcon = null!;
    public Text ShowName = null!, GradeTxt = null!, LoreTxt = null!, LevelTxt = null!, CategoryName = null!;
    public HyperlinkText DescTxt = null!;
    public ItemTileParts BagItems = null!;
}

/// <summary>The treasures or supplies of one type, to leaf through. The chosen one stands on a pedestal.</summary>
public abstract class KeepsakeDetail<TBinding> : BaseUI<TBinding> where TBinding : KeepsakeDetailBinding, new()
{
    private List<int> _ids = [];

    protected abstract IKeepsakeMgr Keepsakes { get; }
    protected int SelectId { get; private set; }
    protected int Level => Keepsakes.GetLevel(SelectId);
    protected Transform? SelectedCell { get; private set; }

    /// <summary>Fills what only this kind has: level, owned bonus, price and buttons.</summary>
    protected abstract void ShowSelected();

    /// <summary>
    /// Runs after cell.Show, so an override can replace what Show has set. It does nothing by
    /// default.
    /// </summary>
    protected virtual void Dress(ItemTileParts cell, bool isOwned) { }

    protected override void AddEvent()
    {
        Listen(_uib.CloseBtn.onClick, (_, _) => OnBtnCloseClick());
        Listen(_uib.LeftBtn.onClick, (_, _) => OnBtnLeftClick());
        Listen(_uib.RightBtn.onClick, (_, _) => OnBtnRightClick());
    }

    /// <param name="first">Chooses among the ids of the type.</param>
    protected void OpenType(int type, Func<List<int>, int> first)
    {
        // A type without ids has nothing to choose from, so the window closes before SelectId is
        // set and before Refresh looks up an item for it.
        if (Keepsakes.Catalogue.GetIdsByType(type) is not { } ids)
        {
            Close(true);
            return;
        }
        Enter(_uib.popupRoot);
        (_ids, SelectId) = (ids, first(ids));
        Refresh();
    }

    /// <summary>
    /// Reads level, worn state and text from the manager each time, so one call after a reply
    /// brings the whole window up to date. SelectId must have an item row.
    /// </summary>
    protected void Refresh()
    {
        ItemConfig item = ItemConfigTable.Ins.GetConfigItemById(SelectId)!;
        _uib.ShowName.Content = item.Name;
        _uib.GradeTxt.Content = ItemConfigTable.Ins.GetQualityName(item.Grade);
        _uib.LoreTxt.Content = item.Desc ?? "";
        _uib.ShowIcon.Picture = item.Icon ?? "";
        _uib.ShowIcon.Color = Level > 0 ? Color.White : Palette.Unreached;
        _uib.DescTxt.Content = Keepsakes.Describe(SelectId);
        _uib.BagItems.ShowRows(_ids, ShowCell);
        ShowSelected();
    }

    /// <summary>The chosen one was bought or has grown.</summary>
    protected void Celebrate()
    {
        PopupMotion.Bounce(_uib.ShowIcon.Transform);
        SoundMgr.Ins.PlayByAudioId(SoundId.LevelUp);

        Looks.BurstLevelUp(_uib.EffectRoot);
    }

    private void ShowCell(ItemTileParts cell, int id)
    {
        cell.Show(id, Keepsakes.GetLevel(id));
        Dress(cell, Keepsakes.GetLevel(id) > 0);
        (cell.IsWorn, cell.IsChosen) = (Keepsakes.IsWorn(id), id == SelectId);
        cell.Button.onClick.SetListener((_, _) => OnBtnSelectClick(id));
        // Remembered while the cells are drawn, so that a subclass can point at the chosen one.
        if (id == SelectId) SelectedCell = cell.Transform;
    }

    private void OnBtnCloseClick() => Leave(_uib.popupRoot);
    private void OnBtnLeftClick() => Turn(-1);
    private void OnBtnRightClick() => Turn(1);
    private void OnBtnSelectClick(int id) => SetCurSelectIndex(_ids.IndexOf(id));

    /// <summary>
    /// Adding Count before the remainder keeps the index from going negative. Of 5 ids, a step left
    /// from the first gives (0 - 1 + 5) % 5 = 4, the last, and a step right from the last gives (4
    /// + 1 + 5) % 5 = 0.
    /// </summary>
    private void Turn(int steps) => SetCurSelectIndex((_ids.IndexOf(SelectId) + steps + _ids.Count) % _ids.Count);

    private void SetCurSelectIndex(int index)
    {
        SelectId = _ids[index];
        Refresh();
        PopupMotion.Bounce(_uib.ShowIcon.Transform);
    }
}
