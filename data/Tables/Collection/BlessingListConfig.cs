/*
 * Describes each blessing and keys its row by TypeId.
 */
using MessagePack;

namespace Kestrune.Data;

/// <summary>The blessings.</summary>
[MessagePackObject(true)]
public sealed class BlessingListConfig : IConfig
{
    /// <summary>
    /// Ends in 00, leaving two digits for the level: 180105 is level 5 of 180100.
    /// </summary>
    public int TypeId;
    public string CnName;
    public string BlessingDesc;
    public string? Icon;  // sprite key

    public int GetKey() => TypeId;
}

public sealed class BlessingListConfigTable : BaseConfigTable<BlessingListConfigTable, BlessingListConfig>;
