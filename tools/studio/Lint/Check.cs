namespace Kestrune.Studio;

/// <summary>One kind of fault that lint looks for. Each is a file in this folder and is found by itself.</summary>
internal abstract class Check
{
    /// <summary>A line for each fault, beginning with its place. The tables are loaded: a table's <c>Ins</c> answers.</summary>
    public abstract IEnumerable<string> Faults(Content content);
}
