using MessagePack;

namespace Kestrune.Data;

/// <summary>The companions: how they fight, and what several equal ones become.</summary>
[MessagePackObject(true)]
public sealed class CompanionCombineConfig : ICombineConfig
{
    [RefersTo<ItemConfig>] public int TypeId;  // companion
    public int CompanpionType;     // bits of its kinds
    [RefersTo<ItemConfig>] public int NextID;  // the next better one, 0 for the best
    public int Cost;               // companions used up
    public int DmgTime;            // moment of the hit in the attack, per 10000
    public int ShootType;          // path of a shot: 1 arc, 2 straight
    public string? BulletResc;     // template of a shot
    public string? BulletHitResc;  // template of its hit
    [RefersTo<AudioConfig>] public int BulletShootSFX;
    [RefersTo<AudioConfig>] public int BulletHitSFX;
    public string Resc;            // template of the figure
    public int Scale;

    public int GetKey() => TypeId;
    public (int NextId, int Cost) GetMerge() => (NextID, Cost);
}

public sealed class CompanionCombineConfigTable : BaseConfigTable<CompanionCombineConfigTable, CompanionCombineConfig>
{
    private readonly Dictionary<int, List<int>> typeToIds = [];

    /// <summary>The companions that have this bit, in the order of the table, or none.</summary>
    public List<int>? GetIdsByType(int type)
    {
        if (typeToIds.Count == 0) Parse();
        return typeToIds.GetValueOrDefault(type);
    }

    // Not while loading: the kinds are another table.
    private void Parse()
    {
        foreach (var row in Rows)
            foreach (int type in Tables.Get<CompanionTypeTable>().GetTypeIds(row.CompanpionType))
                typeToIds.GetOrNew(type).Add(row.TypeId);
    }
}
