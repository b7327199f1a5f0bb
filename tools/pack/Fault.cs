namespace Kestrune.Pack;

/// <summary>Something wrong in the sources of the tables.</summary>
public sealed record Fault(string File, int Line, string Text) : IComparable<Fault>
{
    public int CompareTo(Fault? other) => other is null ? 1 : (File, Line).CompareTo((other.File, other.Line));

    // The form in which the build shows a fault with its place.
    public override string ToString() => $"{File}({Line}): error PACK001: {Text}";
}
