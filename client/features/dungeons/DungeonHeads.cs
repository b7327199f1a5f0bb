namespace Kestrune.Client;

/// <summary>A dungeon's place with its master in it.</summary>
public sealed class DungeonHeads : UIParts
{
    public Image place = null!;
    public FigureImage master = null!;

    public void Show(DungeonConfig dungeon)
    {
        place.Show(dungeon.Art);
        master.Figure = dungeon.Figure;
    }
}
