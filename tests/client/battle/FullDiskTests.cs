/*
 * Checks that progress made while the store refuses to write is neither lost nor granted too
 * early. A trigger in the players' database plays the full disk: FillDisk makes inserts fail,
 * MakeRoom lets them through again. In between, the tests act through their own GameDriver, which
 * works on a temporary folder made for each case.
 */
namespace Kestrune.Tests.Client.Battle;

public sealed class FullDiskTests : ClientTest, IDisposable
{
    private const int First = MainStageMgr.firstStageId, BossRound = 5;

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly GameDriver _game;

    public FullDiskTests() => Hands = _game = new GameDriver(_folder);

    public void Dispose()
    {
        // The driver has to go first, since it works with the files in the folder.
        _game.Dispose();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void Victories_that_could_not_be_stored_are_made_up_for()
    {
        ExpectError("the disk is full");
        _game.Enter();
        _game.HoldFight();

        FillDisk();
        for (int stage = First; stage < First + 3; stage++) EndRound(stage, BossRound);
        MakeRoom();
        EndRound(First + 3, 1);

        // Only one round was ended after room was made, yet the three victories before it must be
        // stored too.
        _game.Act(player => Assert.True(player.Get<Campaign>() is { Top: First + 2, Stage: First + 3, Round: 1 }));
    }

    [Fact]
    public void A_reward_comes_once_there_is_room_again()
    {
        ExpectError("the disk is full");
        _game.Enter(Sample.Week);
        _game.HoldFight();
        long diamonds = PlayerMgr.Ins.DiamonCount;

        FillDisk();
        _game.Walk("OpenDaily getRewardBtn");
        Play(20);
        Assert.Equal(diamonds, PlayerMgr.Ins.DiamonCount);
        MakeRoom();
        Until("it comes", () => PlayerMgr.Ins.DiamonCount > diamonds, seconds: 5);
    }

    /// <summary>
    /// A trigger belongs to the database itself, so one created over this connection also stops the
    /// server's inserts. Its message is the one the tests announce with ExpectError.
    /// </summary>
    private void FillDisk() =>
        Execute("CREATE TRIGGER no_room BEFORE INSERT ON parts BEGIN SELECT RAISE(ABORT, 'the disk is full'); END");

    private void MakeRoom() => Execute("DROP TRIGGER no_room");

    private void EndRound(int stage, int round)
    {
        MainStageMgr.Ins.ReqEndRound(stage, round, wasBeated: false, inCycle: false);
        _game.Settle();
        _game.Settle();
    }

    private void Execute(string sql)
    {
        using var database = StoreFile.Connect(Path.Combine(_folder, "players.db"));
        database.Open();
        using var command = database.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
