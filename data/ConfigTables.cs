/*
 * Holds one instance of each config table, registered by its type, and fills them from a pack. The
 * constructor only creates empty tables; rows arrive later, all at once through Load or a slice at
 * a time through ParseStep, and both end in Fill, which finds a table's rows by name. Add hands
 * each table the set it belongs to, so look-ups across tables stay within one set. Get works
 * before the filling but then returns an empty table, and a table can be filled only once, since
 * its dictionary refuses a key that it already has.
 */
namespace Kestrune.Data;

/// <summary>
/// One set of all tables. The client reads <see cref="Client"/> through the tables' Ins; the server loads a set of its own
/// and asks it with <see cref="Get"/>.
/// </summary>
public sealed class ConfigTables
{
    private readonly Dictionary<Type, IConfigTable> _byType = [];

    public ConfigTables()
    {
        // The position of a table decides in which step ParseStep reaches it. Rows are matched by
        // name and Get goes by type, so the pack may hold its tables in another order. A new table
        // must stand here or in ServerList, or Get throws for it; a type listed twice throws in
        // Add.
        CfgList =
        [
            Add<AudioConfigTable>(),
            Add<AdVipConfigTable>(),
            Add<HintConfigTable>(),
            Add<InitConfigTable>(),
            Add<AttributeDescConfigTable>(),
            Add<ItemConfigTable>(),
            Add<GradeConfigTable>(),
            Add<CategoryConfigTable>(),
            Add<HelpInfoConfigTable>(),
            Add<ArmorCombineConfigTable>(),
            Add<ArmorEquippedConfigTable>(),
            Add<ArmorOwnedConfigTable>(),
            Add<CompanionTypeTable>(),
            Add<CompanionCombineConfigTable>(),
            Add<CompanionEquippedConfigTable>(),
            Add<CompanionOwnedConfigTable>(),
            Add<EnemyConfigTable>(),
            Add<HeroLevelConfigTable>(),
            Add<HeroListConfigTable>(),
            Add<HeroOwnedConfigTable>(),
            Add<HeroStarConfigTable>(),
            Add<SkillCombineConfigTable>(),
            Add<SkillDetailConfigTable>(),
            Add<SkillLevelConfigTable>(),
            Add<SkillOwnedConfigTable>(),
            Add<WeaponCombineConfigTable>(),
            Add<WeaponEquippedConfigTable>(),
            Add<WeaponOwnedConfigTable>(),
            Add<MainQuestConfigTable>(),
            Add<MainStageConfigTable>(),
            Add<MainStageEnemyConfigTable>(),
            Add<DaliyQuestConfigTable>(),
            Add<CollectionLevelConfigTable>(),
            Add<CollectionListConfigTable>(),
            Add<WheelConfigTable>(),
            Add<HeroDiaryQuestConfigTable>(),
            Add<HeroDiaryProgressConfigTable>(),
            Add<MiningMapConfigTable>(),
            Add<MiningRewardConfigTable>(),
            Add<MiningTempleConfigTable>(),
            Add<ResearchRescConfigTable>(),
            Add<ResearchConfigTable>(),
            Add<FlyingChestConfigTable>(),
            Add<IdleChestConfigTable>(),
            Add<AdvertisementConfigTable>(),
            Add<SynergyConfigTable>(),
            Add<TraitsConfigTable>(),
            Add<SuppliedCostConfigTable>(),
            Add<SuppliesDetailConfigTable>(),
            Add<SuppliesLevelConfigTable>(),
            Add<SuppliesOwnedConfigTable>(),
            Add<SuppliesTypeConfigTable>(),
            Add<NecklacelevelConfigTable>(),
            Add<NecklacePowderConfigTable>(),
            Add<NecklaceSkillConfigTable>(),
            Add<RankingMatchBattleConfigTable>(),
            Add<RankingMatchDivisionConfigTable>(),
            Add<RankingMatchStageConfigTable>(),
            Add<RankingMatchEnemyConfigTable>(),
            Add<RankingMatchSeasonShopConfigTable>(),
            Add<RankingMatchShopItemConfigTable>(),
            Add<BattlePassRewardsConfigTable>(),
            Add<BattlePassLevelConfigTable>(),
            Add<BattlePassTaskConfigTable>(),
            Add<BattlePassThemeConfigTable>(),
            Add<WeekSignInConfigTable>(),
            Add<SummonLevelConfigTable>(),
            Add<SummonTypeConfigTable>(),
            Add<GiftShopConfigTable>(),
            Add<LimitedShopConfigTable>(),
            Add<SpecialShopConfigTable>(),
            Add<ChargeConfigTable>(),
            Add<GuideConfigTable>(),
            Add<GuideUnlockConfigTable>(),
            Add<ModuleConfigTable>(),
            Add<MailConfigTable>(),
            Add<CommonTalentConfigTable>(),
            Add<PromotionTalentConfigTable>(),
            Add<BlessingListConfigTable>(),
            Add<BlessingLevelConfigTable>(),
            Add<DungeonConfigTable>(),
            Add<BossStageConfigTable>(),
            Add<BossEnemyConfigTable>(),
            Add<GoldStageConfigTable>(),
            Add<GoldEnemyConfigTable>(),
            Add<SuppliestageConfigTable>(),
            Add<SuppliesEnemyConfigTable>(),
            Add<ZombieStageConfigTable>(),
            Add<ZombieBossConfigTable>(),
            Add<HeroRaidBattleConfigTable>(),
            Add<HeroRaidBuffConfigTable>(),
            Add<HeroRaidConfigTable>(),
            Add<HeroRaidStageConfigTable>(),
            Add<HeroRaidEventConfigTable>(),
            Add<HeroRaidMonsterConfigTable>(),
            Add<StarTreasuresDetailConfigTable>(),
            Add<StarTreasuresLevelConfigTable>(),
            Add<TreasureTypeConfigTable>(),
            Add<StarLevelConfigTable>(),
            Add<StarListConfigTable>(),
            Add<StarQuestConfigTable>(),
            Add<StarTypeConfigTable>(),
            Add<MiningLevelConfigTable>(),
        ];
        // These share _byType with the others, so Get finds them in the client's set too, but
        // ParseStep walks CfgList alone and leaves them empty there.
        ServerList = [Add<AttributeLevelConfigTable>(), Add<RedeemCodeConfigTable>()];
    }

    /// <summary>
    /// Each table's Ins keeps what it first got from here, so this set is filled in place and not
    /// replaced.
    /// </summary>
    public static ConfigTables Client { get; } = new();

    /// <summary>The tables that the client loads, in this order.</summary>
    public IReadOnlyList<IConfigTable> CfgList { get; }

    /// <summary>The tables that only the server reads.</summary>
    public IReadOnlyList<IConfigTable> ServerList { get; }

    public InitConfigTable Constants => Get<InitConfigTable>();

    /// <summary>A new set with every table filled.</summary>
    public static ConfigTables Load(ConfigPack pack)
    {
        var tables = new ConfigTables();
        // The rows are decoded anew, so this set shares no row objects with Client, even when both
        // read the same pack.
        foreach (var table in tables.CfgList.Concat(tables.ServerList))
            Fill(table, pack);
        return tables;
    }

    /// <summary>Fills some of <see cref="CfgList"/>, beginning with <paramref name="startIndex"/>.</summary>
    public void ParseStep(ConfigPack cp, int startIndex, int parseCount)
    {
        // The cut at Count lets a last step ask for more tables than are left. The count may also
        // be negative: with 20 tables filled, ConfigMgr turns a step of 10 from index 0 into start
        // 20 and count -10, so end is 10 and the loop does nothing.
        int end = Math.Min(startIndex + parseCount, CfgList.Count);
        for (int i = startIndex; i < end; i++)
            Fill(CfgList[i], cp);
    }

    /// <summary>
    /// The type must be the concrete table class: an interface or base class is not registered, and
    /// the dictionary throws on it.
    /// </summary>
    public T Get<T>() where T : IConfigTable => (T)_byType[typeof(T)];

    private static void Fill(IConfigTable table, ConfigPack pack)
    {
        // ClassNames and DataBytes run in parallel, so the index of the name is the index of the
        // rows. The name is that of the row class unless the table overrides it; after renaming a
        // row class, an older pack no longer matches. A missing name is only logged, and the table
        // stays empty while the loading goes on.
        int index = pack.ClassNames.IndexOf(table.ConfigPath());
        if (index >= 0)
            table.InitAsync(pack.DataBytes[index]);
        else
            LogUtil.Error("Inited Error " + table.ConfigPath());
    }

    private T Add<T>() where T : IConfigTable, new()
    {
        // Tables is set after the constructor of T has run. Code in that constructor would still
        // see the fallback, the client's set, instead of this one.
        var table = new T { Tables = this };
        _byType.Add(typeof(T), table);
        return table;
    }
}
