namespace Kestrune.Data;

/// <summary>One row of a table.</summary>
public interface IConfig
{
    /// <summary>The row's key in its table.</summary>
    int GetKey();

    /// <summary>What is wrong with the row beyond its types and references. The pack is not built with such a row.</summary>
    string? FindFault() => null;
}
