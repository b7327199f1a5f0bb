using Kestrune.Data;
using Kestrune.Pack;
using static Kestrune.Data.ItemConfigTable;

namespace Kestrune.Tables;

/// <summary>
/// The main quest line, in blocks of five that each end with a stage. Gates wait for the first quest of a block, so ids must not
/// move; the quest before pays what the new feature's tutorial spends. The line is as long as the campaign.
/// </summary>
internal static class MainQuests
{
    private const int CommonDiamonds = 125, StagesInCycle = 3, CommonTalents = 1, PromotionTalents = 2;

    private static readonly Dictionary<int, string> _stageNames = Campaign.Stages().DistinctBy(wave => wave.StageId)
        .ToDictionary(wave => wave.StageId - MainStageConfigTable.FirstStageId + 1, wave => wave.StageName.Split(' ')[0]);

    /// <summary>Quests 6 to 100: the first use of what has just opened, the stage that ends the block, and its gift.</summary>
    private static readonly Block[] _openings =
    [
        new(new("召唤并装备武器", Goal.ItemsWorn, Of: Category_Weapon), 4, Gift(ItemId.Diamond, 500)),
        new(new("召唤并装备技能", Goal.ItemsWorn, Of: Category_Skill), 6, Gift(ItemId.Diamond, 500)),
        new(new("召唤并上阵伙伴", Goal.ItemsWorn, Of: Category_Companion), 8, Gift(ItemId.ExpStone, 30)),
        new(new("提升英雄等级", Goal.HighestHeroLevel, 5), 10),
        new(new("挑战首领城堡", Goal.DungeonRuns, Of: DungeonConfigTable.Boss), 12),
        new(new("获得一次祝福", Goal.BlessingsReceived), 14),
        new(new("追击运钞车", Goal.DungeonRuns, Of: DungeonConfigTable.Money), 16, Gift(ItemId.TalentPoint, 15)),
        new(new("学习天赋", Goal.TalentLevels, 3, CommonTalents), 18, Gift(ItemId.Pickaxe, 10)),
        new(new("在矿山挖掘", Goal.PitToolsUsed, 5), 20, Gift(ItemId.Ore, 10_000)),
        new(new("开始一项研究", Goal.ResearchesBegun), 22),
        new(new("升级一套图鉴", Goal.CollectionLevels), 24),
        new(new("转动幸运转盘", Goal.WheelTurns), 30, Gift(ItemId.Can, 60)),
        // Traits depend on luck more than all else: they come when the first defeat is past, so that it comes to everybody.
        new(new("获得一件物资", Goal.ItemsOwned, Of: Category_Supplies), 47, Gift(ItemId.TraitEssence, 100)),
        new(new("刷新一次特性", Goal.TraitRolls), 50, Gift(ItemId.BronzeStarCoin, 10_000)),
        new(new("开发第一颗星球", Goal.StarLevel, Of: StarListConfigTable.FirstStar), 58, Gift(ItemId.BronzeStarCoin, 20_000)),
        new(new("获得星际珍品", Goal.ItemsOwned, Of: Category_Treasure), 62),
        new(new("参加一场联赛", Goal.LeagueFights), 66),
        new(new("参加英雄集结", Goal.DungeonRuns, Of: DungeonConfigTable.Hero) { Reward = Gift(ItemId.Powder, 50) },
            72, Gift(ItemId.PromotionPoint, 15), Second: new("佩戴一条项链", Goal.ItemsWorn, Of: Category_Necklace)),
        new(new("学习晋升天赋", Goal.TalentLevels, Of: PromotionTalents), 75),
    ];

    [Ladder]
    public static IEnumerable<MainQuestConfig> Rows()
    {
        List<Step> steps = [.. FirstSteps(), .. _openings.SelectMany(Opening), .. Cycles()];
        return steps.Select((step, i) => new MainQuestConfig
        {
            TypeId = i + 1,
            NextQuestId = i + 1 < steps.Count ? i + 2 : 0,
            OrderDescription = $"主线任务 {i + 1}",
            QuestDescription = $"{step.Text} [P0]/[V0]",
            CompleteId = $"{(int)step.Goal}",
            CompleteCondition = $"{step.Of}",
            CompleteValue = $"{step.Target}",
            Reward = step.Reward ?? Gift(ItemId.Diamond, CommonDiamonds),
        });
    }

    private static Step[] FirstSteps() =>
    [
        Attack(3) with { Reward = Gift(ItemId.Coin, 100) },
        Health(3) with { Reward = Gift(ItemId.Coin, 100) },
        Clear(1),
        Attack(8),
        Clear(2) with { Reward = Gift(ItemId.Diamond, 500) },
    ];

    private static Step[] Opening(Block block, int index) =>
    [
        block.FirstUse,
        block.Second ?? Attack(4 * block.Stage),
        Health(4 * block.Stage),
        (index % 4) switch
        {
            0 => new("提升攻击速度", Goal.AttackSpeedLevel, block.Stage),
            1 => new("提升体力恢复", Goal.RegenerationLevel, 4 * block.Stage),
            2 => new("提升暴击率", Goal.CriticalRateLevel, block.Stage),
            _ => Defeat(50),
        },
        Clear(block.Stage) with { Reward = block.Gift },
    ];

    private static IEnumerable<Step> Cycles()
    {
        for (int stage = _openings[^1].Stage + StagesInCycle; _stageNames.ContainsKey(stage); stage += StagesInCycle)
        {
            // Late stages are small steps, and bring fewer steps.
            int steps = Math.Min(170 + stage * 3 / 2, 270 + stage * 9 / 10);
            yield return Defeat(200) with { Reward = Gift(ItemId.ExpStone, 5) };
            yield return Attack(steps) with { Reward = Gift(ItemId.TalentPoint, 3) };
            yield return Health(steps) with { Reward = Gift(ItemId.TraitEssence, 10) };
            yield return new("累计召唤", Goal.ItemsSummoned, 4 * stage) { Reward = Gift(ItemId.Diamond, 50) };
            yield return Clear(stage) with { Reward = Gift(ItemId.Diamond, 150) };
        }
    }

    private static Step Attack(int steps) => new("提升攻击", Goal.AttackLevel, AttributeLevels.LevelOf(steps));
    private static Step Health(int steps) => new("提升体力", Goal.HealthLevel, AttributeLevels.LevelOf(steps));
    private static Step Defeat(int enemies) => new("击败敌人", Goal.EnemiesDefeated, enemies);

    private static Step Clear(int stage) =>
        new($"通过{_stageNames[stage]}关", Goal.StageCleared, Of: MainStageConfigTable.FirstStageId + stage - 1);

    private static string Gift(int item, int count) => $"{item}_{count}";

    private sealed record Step(string Text, Goal Goal, int Target = 1, int Of = 0)
    {
        public string? Reward { get; init; }
    }

    /// <param name="Second">Stands in the place of the attack quest.</param>
    private sealed record Block(Step FirstUse, int Stage, string? Gift = null, Step? Second = null);
}
