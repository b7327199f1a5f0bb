/*
 * Holds the kinds of supplies by id and finds a kind's name, either from its own id or from a
 * supply.
 */
using MessagePack;

namespace Kestrune.Data;

/// <summary>Kinds of supplies. One of each can be worn.</summary>
[MessagePackObject(true)]
public sealed class SuppliesTypeConfig : IConfig
{
    public int TypeId;
    public string TypeDescription;
    public string IconResc;  // sprite key

    public int GetKey() => TypeId;
}

public sealed class SuppliesTypeConfigTable : BaseConfigTable<SuppliesTypeConfigTable, SuppliesTypeConfig>
{
    public string GetTypeNameByTypeId(int typeId) => Find(typeId)?.TypeDescription ?? "";

    /// <summary>
    /// A supply without a row counts as type 0, so the answer is "" unless that type has a row.
    /// </summary>
    public string GetTypeNameById(int suppliesId) =>
        GetTypeNameByTypeId(Tables.Get<SuppliesDetailConfigTable>().GetConfigItemById(suppliesId)?.SuppliesType ?? 0);
}
