using MessagePack;

namespace Kestrune.Data;

/// <summary>The dungeons. A stage id is the dungeon's id + level.</summary>
[MessagePackObject(true)]
public sealed class DungeonConfig : IConfig
{
    public int TypeId;
    public string DungeonName;
    [RefersTo<ItemConfig>] public int ShowIcon;  // what the dungeon gives
    [RefersTo<ItemConfig>] public int TicketId;
    public int TicketCost;
    public int TicketMax;
    public int CostType;
    public string? ResetTime;
    public string Desc;  // shown during its battle

    public int GetKey() => TypeId;
}

public sealed class DungeonConfigTable : BaseConfigTable<DungeonConfigTable, DungeonConfig>
{
    public const int Boss = 310000, Money = 320000, Supplies = 330000, Zombie = 340000, Hero = 350000;
}
