/*
 * Holds a table that ties a module's gate to a way, the part it must show and, for the tabs, a
 * lock. One test compares the main screen's buttons with Entrances.All, so that a new button can't
 * go unnoticed. The other opens the gates one by one in a single game, walks each way and returns
 * home. Opened gates stay open for later rows, so the rows that lead through the institute must
 * stand after the row that opens it.
 */
namespace Kestrune.Tests.Whole;

/// <summary>The ways from the main screen: each opens with its own gate and no other, and leads to its own window.</summary>
public class EntranceTests : WholeGameTest
{
    /// <summary>What to tap, and the part that then shows. A tab stands in sight with its lock; the others come with their gate.</summary>
    private static readonly (int Gate, string Way, string Part, string? Lock)[] Ways =
    [
        (ModuleId.Mail, "OpenMail", nameof(MailUIView), null),
        (ModuleId.DailyQuests, "OpenDaily", nameof(DailyQuestUIView), null),
        (ModuleId.SevenDays, "OpenSevenDay", nameof(HeroDiaryUIView), null),
        (ModuleId.Collection, "OpenBook", nameof(CollectionUIView), null),
        (ModuleId.Wheel, "OpenWheel", nameof(WheelUIView), null),
        (ModuleId.Pass, "OpenPassport", nameof(PassportUIView), null),
        (ModuleId.Blessings, "OpenBenediction", nameof(BenedictionUIView), null),
        (ModuleId.Club, "OpenClubVip", nameof(ClubVipUIView), null),
        (ModuleId.League, "OpenActivity", nameof(ActivityUIView), null),
        (ModuleId.HeroTab, "hero", nameof(HeroMenuUIView), "HeroLock"),
        (ModuleId.CompanionTab, "friend", nameof(CompanionUIView), "FriendLock"),
        (ModuleId.DungeonTab, "fight", "dungeonItems", "FightLock"),
        (ModuleId.ActivityTab, "institute", "_entranceBtns", "InstituteLock"),
        (ModuleId.Pit, "institute _entranceBtns[0]", nameof(MinePitUIView), null),
        (ModuleId.Research, "institute _entranceBtns[1]", nameof(ResearchUIView), null),
        (ModuleId.StarMine, "institute _entranceBtns[2]", nameof(StarMMainUIView), null),
        (ModuleId.Treasures, "institute _entranceBtns[3]", nameof(BaowuMainUIView), null),
        (ModuleId.ShopTab, "shop", nameof(ShopUIView), "ShopLock"),
    ];

    /// <summary>
    /// Inactive buttons are searched too, since a closed gate may hide its button. Flags without
    /// "Open" in front are not compared.
    /// </summary>
    [Fact]
    public void The_tests_of_the_whole_game_know_them_all()
    {
        const string idleReward = "OpenPlace", testers = "OpenGM";
        EnterGame();
        string[] unknown =
        [
            .. UIRoot.GetSingleUI<MainUIView>()!.transform!.GameObject.GetComponentsInChildren<FlagButton>(includeInactive: true)
                .Select(button => button.Flag).Where(flag => flag.StartsWith("Open")).Except([.. Entrances.All, idleReward, testers]),
        ];
        Assert.True(unknown.Length == 0, $"tools/driver/Entrances.cs lacks {string.Join(", ", unknown)}");
    }

    [Fact]
    public void Each_opens_with_its_gate_and_leads_to_its_own_window()
    {
        EnterGame();
        HoldFight();
        foreach ((int gate, string way, string part, string? padlock) in Ways)
        {
            string first = way.Split(' ')[0];
            // A way of several steps is judged by its first: "institute _entranceBtns[0]" needs
            // only the institute in sight, whatever its own gate says.
            bool isInside = way != first, isFree = ModuleLockMgr.Ins.IsOpen(gate);
            // An entrance without a lock must be hidden until its gate opens, unless the gate was
            // open from the start. The way stands in both tuples so that a failure names its row.
            Assert.Equal((way, isInside || isFree || padlock != null), (way, Sees(first)));
            if (padlock != null) Assert.True(Sees(padlock), padlock);
            OpenModule(gate);
            if (padlock != null) Assert.False(Sees(padlock), padlock);
            // Were the part in sight already, finding it after the walk would prove nothing.
            Assert.False(Sees(part), part);
            Driver.Walk(way);
            Assert.True(Sees(part), $"{way} does not lead to {part}");
            GoHome();
        }
        // It comes with the shop.
        Driver.Walk("OpenFirstCharge");
        Assert.True(IsOpen<FirstPayRewardUIView>());
        GoHome();
        Driver.Walk("OpenPersonal");
        Assert.True(IsOpen<PersonalUIView>());
        GoHome();

        // Some players may not be offered anything for money.
        string[] selling = ["OpenFirstCharge", "OpenClubVip", "OpenPassport"];
        // They must show first, or their absence below could have another cause. No frame is
        // played between the events and the second check, so the buttons must vanish at once.
        Assert.All(selling, way => Assert.True(Sees(way), way));
        PlayerMgr.Ins.PlayerInfo!.PlayerInfo.HideCharge = true;
        EventDispatcher.TriggerEvent(EventID.ROLE_REFRESH);
        EventDispatcher.TriggerEvent(EventID.SHOP_REDPOINT_UPDATE);
        Assert.All(selling, way => Assert.False(Sees(way), way));
    }
}
