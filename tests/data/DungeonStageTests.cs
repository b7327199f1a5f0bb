using System.Numerics;
using Kestrune.Tests.Server;

namespace Kestrune.Tests.Data;

public class DungeonStageTests
{
    private const int Castle = 310001, Graveyard = 340001;

    [Theory]
    [InlineData("1_2,2_1|2_1", "1 1 2|2")]
    [InlineData("1_1|", null)]   // an empty wave could never be won
    [InlineData("1_0", null)]
    [InlineData("1", null)]
    [InlineData("3_1", null)]    // has no look
    [InlineData("4_1", null)]    // has no row
    public void Waves_are_read_or_the_level_is_unsound(string text, string? waves)
    {
        BossEnemyConfig Enemy(int id, params int[] looks) => new() { TypeId = id, HP = "5", Attack = "1", EnemyRescId = [.. looks] };
        ConfigTables tables = TestServer.TablesWith(
            [new BossStageConfig { TypeId = Castle, EnemyList = text }, Enemy(1, 1101), Enemy(2, 1101), Enemy(3)]);
        DungeonStage? stage = DungeonStage.Find(tables, Castle);
        Assert.Equal(waves, stage == null ? null : string.Join('|', stage.Waves.Select(wave => string.Join(' ', wave))));
    }

    [Theory]
    [InlineData(20000, 99, 1, 1, 1)]
    [InlineData(20000, 100, 2, 300, 3)]      // an exact kill: the next life is whole
    [InlineData(20000, 400, 3, 600, 4)]      // what is left over passes a level that it equals
    [InlineData(20000, 1050, 4, 1150, 6)]    // growth past the rows compounds
    [InlineData(100, 1_000_000, 3, 3, 4)]    // the life after that would have no health
    public void Damage_carries_over_into_the_zombies_next_lives(int hpRatio, int damage, int number, int left, int attack)
    {
        var stage = new ZombieStageConfig { TypeId = Graveyard, hpRatio = hpRatio, atkRatio = 15000 };
        ConfigTables tables = TestServer.TablesWith(
        [
            new ZombieBossConfig { TypeId = 340001001, Hp = "100", atk = "1" },
            new ZombieBossConfig { TypeId = 340001002, Hp = "300", atk = "3" },
        ]);
        ZombieLevel level = ZombieLevel.First(tables, stage)!.After(damage, tables, stage, out BigInteger health);
        Assert.Equal((number, left, attack), (level.Number, (int)health, (int)level.Attack));
        Assert.Equal(340001000 + Math.Min(number, 2), level.Row.TypeId);
    }
}
