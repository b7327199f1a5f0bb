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
    public string? ResetTime;  // nothing reads it: tickets come back with the new day
    public string Desc;  // shown during its battle

    public int GetKey() => TypeId;
}

public sealed class DungeonConfigTable : BaseConfigTable<DungeonConfigTable, DungeonConfig>
{
    public const int Boss = 310000, Money = 320000, Supplies = 330000, Zombie = 340000, Hero = 350000;

    private const int Apart = 10000;

    /// <summary>Their modules, adverts, modes and pictures stand in this order, too.</summary>
    public static IReadOnlyList<int> Ids { get; } = [Boss, Money, Supplies, Zombie, Hero];

    public static int IndexOf(int dungeonId) => (dungeonId - Boss) / Apart;

    public static int ModuleOf(int dungeonId) => ModuleId.BossDungeon + IndexOf(dungeonId);

    /// <summary>The advert that pays for an entry when no ticket is left; 0 for what is no dungeon.</summary>
    public static int AdvertOf(int dungeonId) => Ids.Contains(dungeonId) ? AdvertId.FirstDungeon + IndexOf(dungeonId) : 0;

    public int LevelCount(int dungeonId) => dungeonId switch
    {
        Boss => Tables.Get<BossStageConfigTable>().GetConfigItemCount(),
        Money => Tables.Get<GoldStageConfigTable>().GetConfigItemCount(),
        Supplies => Tables.Get<SuppliestageConfigTable>().GetConfigItemCount(),
        Zombie => 1,
        Hero => Tables.Get<HeroRaidStageConfigTable>().GetConfigItemCount(),
        _ => 0,
    };
}
