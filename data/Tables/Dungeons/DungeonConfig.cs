using MessagePack;

namespace Kestrune.Data;

/// <summary>A dungeon, and all that tells it from the others. A stage id is the dungeon's id + level.</summary>
[MessagePackObject(true)]
public sealed class DungeonConfig : IConfig
{
    public int TypeId;
    public string DungeonName;
    [RefersTo<ModuleConfig>] public int Module;         // what opens it
    [RefersTo<AdvertisementConfig>] public int Advert;  // pays for an entry when no ticket is left
    public string Mode;        // how it is fought: a name of GameModeTypes
    public int PassCondition;  // the ConditionTypes by which a module waits for one of its levels; 0 for none
    public string Art;         // sprite key of its place
    public string Figure;      // who stands in it: key in the cast
    [RefersTo<ItemConfig>] public int ShowIcon;  // what the dungeon gives
    [RefersTo<ItemConfig>] public int TicketId;
    public int TicketCost;
    public int TicketMax;
    public int CostType;
    public string? ResetTime;  // nothing reads it: tickets come back with the new day
    public string Desc;  // shown during its battle

    public int GetKey() => TypeId;
}

public sealed class DungeonConfigTable : BaseConfigTable<DungeonConfigTable, DungeonConfig>
{
    public const int Boss = 310000, Money = 320000, Supplies = 330000, Zombie = 340000, Hero = 350000;

    public int LevelCount(int dungeonId)
    {
        int levels = 0;
        while (HasStage(dungeonId + levels + 1)) levels++;
        return levels;
    }

    private bool HasStage(int id) => Tables.Get<BossStageConfigTable>().ContainKey(id) || Tables.Get<GoldStageConfigTable>().ContainKey(id)
        || Tables.Get<SuppliestageConfigTable>().ContainKey(id) || Tables.Get<ZombieStageConfigTable>().ContainKey(id)
        || Tables.Get<HeroRaidStageConfigTable>().ContainKey(id);
}
