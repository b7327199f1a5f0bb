namespace Kestrune.Client;

/// <summary>How the entries of a result lie, and how many rows are seen at most.</summary>
/// <param name="FollowFrom">The list follows the newest entry from this one on, at every <paramref name="FollowEach"/>.</param>
public sealed record ResultLayout(int Columns, int MostRows, float RowHeight, int FollowFrom, int FollowEach)
{
    public float HeightOf(int entries) => RowHeight * Math.Clamp((entries + Columns - 1) / Columns, 1, MostRows);
    public bool Follows(int index) => index >= FollowFrom && index % FollowEach == 0;
}
