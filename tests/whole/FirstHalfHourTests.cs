/*
 * Plays a new game by itself until the main quest passes PitQuest or the game's clock reaches
 * Patience, 2400 seconds. The loop lets a second pass and then calls Step, which picks one deed
 * from what the game shows at that moment. No plan is kept between steps but their number, which
 * spreads upgrades, draws and boss fights over time.
 */
namespace Kestrune.Tests.Whole;

/// <summary>A new player with nothing but the pointer: he follows the guide and does what the main quest says.</summary>
public class FirstHalfHourTests : WholeGameTest
{
    /// <summary>He draws little, so it takes him half an hour.</summary>
    private const int Patience = 40 * 60, PitQuest = 46;

    /// <summary>
    /// Serves twice: for the goal the quest asks for, and for the upgrades Step falls back on. Each
    /// goal in Upgrades therefore needs an entry here.
    /// </summary>
    private static readonly Dictionary<Goal, string> Ways = new()
    {
        [Goal.AttackLevel] = "attackItem",
        [Goal.HealthLevel] = "hpItem",
        [Goal.RegenerationLevel] = "restoreHpItem",
        [Goal.AttackSpeedLevel] = "atkSpeedItem",
        [Goal.CriticalRateLevel] = "critRateItem",
        [Goal.HighestHeroLevel] = "hero ChangeBtn LevelupBtn",
        [Goal.TalentLevels] = "hero talent TalentUIView/Item[0] LevelUpBtn",
    };

    private static readonly Goal[] Upgrades = [Goal.AttackLevel, Goal.AttackSpeedLevel, Goal.CriticalRateLevel, Goal.HealthLevel];

    private static QuestMgr Quests => QuestMgr.Ins;
    /// <summary>
    /// Throws if the quest has no row or its CompleteId names no Goal.
    /// </summary>
    private static Goal Asked => Enum.Parse<Goal>(MainQuestConfigTable.Ins.Find(Quests.GetMainQuestId())!.CompleteId);

    [Fact]
    public void The_guide_and_the_quests_lead_him_through_dungeons_talents_and_the_pit()
    {
        EnterGame(guided: true);
        int steps = 0;
        while (Quests.GetMainQuestId() <= PitQuest && Time.UnscaledNow < Patience)
        {
            Play(1);
            // The number rises before Step runs, so an interrupted step is not repeated with the
            // same number.
            try { Step(steps++); }
            // The guide may step in between any two taps.
            catch (DriverException) when (GuideMgr.Ins.IsGuiding) { }
        }

        Assert.True(Quests.GetMainQuestId() > PitQuest, $"he is at quest {Quests.GetMainQuestId()}, {Asked}");
        Assert.Empty(Driver.Tips);
    }

    /// <summary>
    /// The first case that fits wins, so the order is a ranking: guide, fight, way home, reward,
    /// then the quest's goal. The cases after GoHome count on the main screen. At number 300 both
    /// 50 and 60 divide it, and Rearm goes first if he wears a weapon.
    /// </summary>
    private void Step(int number)
    {
        if (GuideMgr.Ins.IsGuiding) Driver.FollowGuide();
        else if (GameRules.GameMode is not MainGameMode) Until("the fight is decided", () => !Sees("btnEscape") || Sees("BtnConfirm"), 120);
        else if (!Monkey.IsHome) GoHome();
        else if (Quests.GetMainQuestState() == QuestState.Claimable) Tap("MainQuestUIView/rewardBtn");
        else if (Asked == Goal.PitToolsUsed) Dig();
        else if (Ways.TryGetValue(Asked, out string? way)) Driver.Walk(way);
        else if (number % 50 == 0 && EquipMgr.Ins.DressWeapon > 0) Rearm();
        else if (number % 60 == 0 && Sight.CanTap("btnBoss")) Tap("btnBoss");
        else Tap(Ways[Upgrades[number % Upgrades.Length]]);
    }

    /// <summary>Draws if he can, and takes the best weapon he then has.</summary>
    private void Rearm()
    {
        long price = PairText.Count(SummonTypeConfigTable.Ins.GetConfigItemById(SummonKind.Equipment)!.LowCost);
        if (!PlayerMgr.Ins.EnoughDiamond(price)) return;
        Driver.Walk("shop equipmentPanel/summon_11_Btn");
        Play(4);
        GoHome();
        // The order of the ids serves as rank: the last one he owns is taken as the best.
        int best = EquipMgr.Ins.Weapons.Ids.Last(EquipMgr.Ins.Items.ContainsKey);
        if (best != EquipMgr.Ins.DressWeapon) Driver.Walk($"hero WeaponBtn {best} DressBtn");
    }

    private void Dig()
    {
        Driver.Walk("institute _entranceBtns[0]");
        MinePitMgr pit = MinePitMgr.Ins;
        // Of the lit cells still closed he takes the lowest index: with 3 open and 7 and 8 closed,
        // he digs at 7.
        int cell = PitGrid.Light(pit.Deep, pit.GetBlockType).Keys.Where(lit => !PitGrid.IsOpen(pit.GetBlockType(lit))).Min();
        Tap(Sight.Find("Shaft").GetComponent<MinePitShaft>()!.GetBlockViewByMineIndex(cell)!);
    }
}
