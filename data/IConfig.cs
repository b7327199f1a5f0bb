namespace Kestrune.Data;

/// <summary>One row of a table.</summary>
public interface IConfig
{
    /// <summary>The row's key in its table.</summary>
    int GetKey();
}
