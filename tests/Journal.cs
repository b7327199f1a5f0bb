namespace Kestrune.Tests;

/// <summary>What the probes of a test have noted, in its order.</summary>
internal sealed class Journal : List<string>
{
    /// <summary>What came since the last look.</summary>
    public string[] Take()
    {
        string[] taken = [.. this];
        Clear();
        return taken;
    }
}
