namespace Kestrune.Client;

/// <summary>The catalogue's groups, one for each type of treasure.</summary>
public sealed class BaowuGroupList : UIParts
{
    public BaowuGroupItem Group = null!;

    /// <summary>With every group unfolded.</summary>
    public void ShowBaowuBookInfo() => Group.ShowRows(TreasureTypeConfigTable.Ins.Rows, (group, type) => group.SetBookList(type));
}
