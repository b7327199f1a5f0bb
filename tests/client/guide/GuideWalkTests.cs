namespace Kestrune.Tests.Client;

/// <summary>The tutorial's own rows, played by tapping only where it points.</summary>
public class GuideWalkTests : GameTest
{
    private const int FirstDraw = 100, FirstDrawQuest = 5, LeagueQuest = 86, NecklaceQuest = 92, Tink = 100002;

    /// <summary>Its picture is clear there.</summary>
    private const float RimOfTheHand = 10;

    private readonly HashSet<int> _shown = [];

    /// <summary>Steps whose hand reaches beyond the screen.</summary>
    private readonly HashSet<int> _cutOff = [];

    private readonly Dictionary<int, float> _seconds = [];

    private static GuideMgr Guide => GuideMgr.Ins;

    [Fact]
    public void Every_step_of_every_group_is_shown_and_does_what_its_quest_asks()
    {
        // The other quests ask for more than the one tap that is shown, or for a whole fight.
        int[] doneByTheGuide = [6, 11, 16, 31, 51, 56, 61, 66, 71, 76, 81, 92];
        Greet();
        foreach (int quest in OpeningQuests())
        {
            if (quest == NecklaceQuest) OnServer(player => NecklaceRules.Give(player, 30001, 1, []));
            // Only a fight that earns something has a result to explain.
            if (quest == LeagueQuest)
                OnServer(player => Array.ForEach(["attack", "hp"], key => player.Get<AttributeLevels>().Levels[key] = 650));
            Claim(quest - 1);
            Driver.FollowGuide();
            if (quest == LeagueQuest) Follow();
            if (doneByTheGuide.Contains(quest)) Assert.Equal((quest, QuestState.Claimable), (quest, QuestMgr.Ins.GetMainQuestState()));
        }
        RaiseTheHeroToHisFirstStar();
        LoseARound();

        Assert.Empty(GuideConfigTable.Ins.Rows.Where(step => step.Kind() != GuideStepKind.Operation)
            .Select(step => step.TypeId).Except(_shown));
        Assert.Empty(_cutOff);
        Assert.Equal(Guide.GuideUnlockDic.Keys.Order(), Guide.CompleteGuide);
        Assert.DoesNotContain(_seconds, group => group.Value > 20);
        Assert.Empty(Driver.Tips);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]  // drawn, and the result is still open
    [InlineData(4)]
    [InlineData(7)]  // the weapon is worn
    public void Closed_at_any_step_the_first_draw_is_paid_once_and_worn(int taps)
    {
        Greet();
        Give(ItemId.Diamond, 500);
        Claim(FirstDrawQuest);
        for (int tap = 0; tap < taps; tap++) Until("the guide asks for a tap", Driver.TapGuide);

        Restart();
        Follow();
        Assert.Equal("500", TextOf("playerDiamond"));
        Assert.True(EquipMgr.Ins.DressWeapon > 0 && EquipMgr.Ins.DressArmor > 0);
        Assert.Contains(FirstDraw, Guide.CompleteGuide);
    }

    [Fact]
    public void With_nothing_to_pay_and_nothing_to_wear_every_group_still_ends()
    {
        Greet();
        // Past all gates, without the gifts on the way.
        Driver.FinishMainQuest(OpeningQuests().Last());
        foreach (GuideUnlock unlock in Guide.GuideUnlockDic.Values.Where(unlock => unlock.Condition == GuideCondition.ModuleOpen))
        {
            if (Guide.IsCompleteGuide(unlock.GuideId)) continue;
            // Out of the fight that the group before has led into.
            Restart();
            Follow();
            Assert.Contains(unlock.GuideId, Guide.CompleteGuide);
        }
    }

    [Fact]
    public void Who_played_before_there_was_a_tutorial_is_shown_only_what_opens_later()
    {
        EnterGame();
        Driver.FinishMainQuest(10);
        OnServer(player =>
        {
            player.Get<Campaign>().Top = Campaign.FirstStage + 3;
            player.Get<Kestrune.Server.Guide>().Finished.Clear();
        });
        Restart();
        Assert.Equal([99, 100, 101, 102], Guide.CompleteGuide);

        Tap("rewardBtn");
        Until("the skills are shown", () => Guide.GuideGroup == 103);
    }

    internal static IEnumerable<int> OpeningQuests() => Guide.GuideUnlockDic.Values
        .Where(unlock => unlock.Condition == GuideCondition.ModuleOpen)
        .Select(unlock => new ModuleGate(ModuleConfigTable.Ins.Find(unlock.CompleteValue)!.Condition).Values[0])
        .Order().ToList();

    private void Greet()
    {
        EnterGame(guided: true);
        Driver.AfterFrame += Watch;
        Follow();
    }

    private void Claim(int quest)
    {
        Driver.FinishMainQuest(quest);
        // The bar stays in sight over the pages, so the guide may have to begin under one.
        if (ModuleLockMgr.Ins.IsOpen(ModuleId.HeroTab) && quest % 3 > 0) Tap(quest % 3 == 1 ? "hero" : "shop");
        Tap("MainQuestUIView/rewardBtn");
        Until($"quest {quest} brings a group", () => Guide.IsGuiding);
    }

    private void Follow()
    {
        Until("a group begins", () => Guide.IsGuiding, seconds: 120);
        Driver.FollowGuide();
    }

    /// <summary>He logs in anew with another one in use, who is shown first.</summary>
    private void RaiseTheHeroToHisFirstStar()
    {
        OnServer(player =>
        {
            player.Give(Tink, 1);
            player.Get<Kestrune.Server.Heroes>().Owned[Tink].Level = 20;
        });
        Restart();
        Follow();
        Assert.True(HeroMgr.Ins.GetHeroData(Tink)!.Star > 0);
    }

    private void LoseARound()
    {
        OnServer(player => player.Get<Campaign>().Stage = player.Get<Campaign>().Top = Campaign.FirstStage + 250);
        Restart();
        Play(2);
        // The sign-in is open, and the owl does not interrupt.
        while (WeakGuide.OverlapsMain()) Hands.Press(Key.Escape);
        Follow();
    }

    private void Watch()
    {
        if (!GameRules.HasInit || !Guide.IsGuiding) return;
        _seconds[Guide.GuideGroup] = _seconds.GetValueOrDefault(Guide.GuideGroup) + Time.DeltaTime;
        if (Guide.GuideController is { CurGuide: not null } or { DialogObj.ActiveSelf: true }) _shown.Add(Guide.CurGuideId);
        if (!Sees("Finger")) return;
        Box screen = Screen.Area, hand = Sight.Find("Hand/Image").Rect.CanvasArea.Grow(-RimOfTheHand);
        if (screen.Union(hand) != screen) _cutOff.Add(Guide.CurGuideId);
    }
}
