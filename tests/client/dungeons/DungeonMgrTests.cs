/*
 * Feeds single server messages to the dungeon manager and reads back the tickets, passed levels
 * and chosen level it works out. Begin has to come first, because the later messages do not say
 * which dungeon or level they mean.
 */
namespace Kestrune.Tests.Client;

/// <summary>What the client corrects by itself until the next list, which in a whole game follows too soon to see it.</summary>
public class DungeonMgrTests : ClientTest
{
    private const int Raid = DungeonConfigTable.Hero;

    private static DungeonMgr Mgr => DungeonMgr.Ins;

    /// <summary>
    /// A stage id is the dungeon id plus the level, so level 3 is Raid + 3.
    /// </summary>
    private static void Begin(DungeonDetail raid, int level)
    {
        (Mgr.curDungeonId, Mgr.curStageId) = (raid.DungeonId = Raid, Raid + level);
        Receive(Game.StageDungeonList, new S2CDungeonList { Dungeons = { raid } });
    }

    [Theory]
    [InlineData(2, 1)]
    [InlineData(0, 0)]  // by advert
    public void An_accepted_team_takes_a_ticket_if_there_is_one(int tickets, int left)
    {
        Begin(new DungeonDetail { RemainKeys = tickets }, level: 3);
        Receive(Game.StageEnterNecklaceDungeon, new S2CEnterNLDungeon());
        // The count stops at zero, while the entered stage is recorded with or without a ticket.
        Assert.Equal((left, Raid + 3), (Mgr.GetDetail(Raid).RemainKeys, Mgr.GetDetail(Raid).EnteredLastNLStage));
    }

    [Theory]
    [InlineData(3, 15, 3, 4)]
    [InlineData(3, 14, 2, 1)]
    [InlineData(2, 15, 2, 1)]  // a replay
    [InlineData(1, 15, 2, 1)]
    public void Only_the_last_layer_of_a_new_level_moves_the_choice_on(int level, int layer, int passed, int chosen)
    {
        // Two levels are passed, so only level 3 is new: its layer 15 gives 3 passed and choice 4,
        // while layer 14 changes nothing.
        Begin(new DungeonDetail { CurrentPassedStage = Raid + 2 }, level);
        Receive(Game.StageNecklaceDungeonFightEnd, new S2CNLDungeonLayerFightEnd { StageLayer = layer });
        Assert.Equal((passed, chosen), (Mgr.GetPassLevelCount(Raid), Mgr.GetSelectLevel(Raid)));
    }
}
