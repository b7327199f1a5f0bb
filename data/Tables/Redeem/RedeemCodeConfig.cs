using MessagePack;

namespace Kestrune.Data;

/// <summary>Gift codes. Only the server reads them.</summary>
[MessagePackObject(true)]
public sealed class RedeemCodeConfig : IConfig
{
    public int TypeId;
    public string Code;
    [RefersTo<ItemConfig>] public string Items;  // item_count, joined by commas

    public int GetKey() => TypeId;
}

public sealed class RedeemCodeConfigTable : BaseConfigTable<RedeemCodeConfigTable, RedeemCodeConfig>
{
    /// <summary>For the letters that tell players of them.</summary>
    public string Names => string.Join("或", Rows.Select(row => $"“{row.Code}”"));

    /// <summary>However the player wrote it.</summary>
    public RedeemCodeConfig? Find(string code) =>
        Rows.FirstOrDefault(row => row.Code.Equals(code.Trim(), StringComparison.OrdinalIgnoreCase));
}
