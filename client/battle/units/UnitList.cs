namespace Kestrune.GamePlay;

/// <summary>The answer to a search for units. Whoever searches often takes it with <c>using</c>, and it serves the next one.</summary>
public sealed class UnitList : List<Combat>, IDisposable
{
    public static UnitList Empty() => Spares<UnitList>.Take();

    /// <summary>Leaves only this one in it, or nobody.</summary>
    public UnitList Only(Combat? unit)
    {
        Clear();
        if (unit != null) Add(unit);
        return this;
    }

    public void Dispose() => Spares<UnitList>.Keep(Only(null));
}
