/*
 * Builds three sets of league rows: the divisions with their prizes by place, the battles, and the
 * enemies those battles field. Everything is computed from a division and a battle number, and no
 * state is kept between calls. Rows refer to one another only by id, so all three sets must take
 * their ids from the same helpers: a battle's Wave names enemies that are built separately.
 */
using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// The five divisions and their battles. Battle n of division d (both from 1) is as hard as stage 40d + 15 + 4n, so a
/// division's last battles are harder than the first ones of the next.
/// </summary>
internal static class LeagueLadders
{
    private const int BattlesADivision = 20, Promoted = 5, Relegated = 5, PlacesWithDiamonds = 10;

    /// <summary>
    /// Division d reads entry d - 1, so each of Leagues.Divisions needs a name here; a missing one
    /// throws while the rows are built.
    /// </summary>
    private static readonly string[] _names = ["青铜", "白银", "黄金", "铂金", "王者"];

    private static readonly (string Name, int Fighter, int Shooter, int Champion)[] _teams =
    [
        ("霜龙战队", 1309, 1308, 1905), ("熔岩战队", 1204, 1206, 1906), ("巨石战队", 1305, 1303, 1908),
        ("红枫战队", 1401, 1407, 1909), ("雷鹏战队", 1315, 1601, 1912), ("铁钳战队", 1311, 1107, 1907),
        ("雪山战队", 1310, 1304, 1911),
    ];

    /// <summary>
    /// The value becomes the last digit of an enemy's id, so values must stay distinct and below
    /// 10.
    /// </summary>
    private enum Kind { Fighter = 1, Shooter = 2, Champion = 9 }

    private static IEnumerable<int> AllDivisions => Enumerable.Range(1, Leagues.Divisions);

    private static IEnumerable<(int Division, int Number)> AllBattles =>
        AllDivisions.SelectMany(division => Enumerable.Range(1, BattlesADivision), (division, number) => (division, number));

    [Ladder]
    public static IEnumerable<RankingMatchDivisionConfig> Divisions() => AllDivisions.Select(division => new RankingMatchDivisionConfig
    {
        TypeId = DivisionId(division),
        Division = _names[division - 1],
        DivisionImage = $"UIAssets/Atlas/League[liansai_duanwei0{division}]",
        Next = DivisionId(Math.Min(division + 1, Leagues.Divisions)),
        DivisionChange = ByPlace(place => Change(division, place)),
        GearReward = ByPlace(place => Prize(division, place, last: 80, step: 10)),
        DiamondReward = ByPlace(place => place > PlacesWithDiamonds ? 0 : Prize(division, place, last: 50, step: 50)),
    });

    /// <summary>
    /// The top division has nowhere to rise and the lowest nowhere to fall, so their outer places
    /// get 0.
    /// </summary>
    private static int Change(int division, int place) =>
        place <= Promoted && division < Leagues.Divisions ? 1
        : place > Leagues.GroupSize - Relegated && division > 1 ? -1
        : 0;

    /// <summary>A step more for each place, several for a medal, and a fifth more in each division.</summary>
    private static int Prize(int division, int place, int last, int step)
    {
        // Last place has no steps, while places 1, 2 and 3 add 9, 6 and 3 to their distance from
        // it.
        int steps = Leagues.GroupSize - place + 3 * Math.Max(0, 4 - place);
        // Multiplying before the whole division keeps the fifths: the gear of a last place is 80
        // in division 1, 96 in division 2 and 144 in division 5.
        return (last + step * steps) * (4 + division) / 5;
    }

    [Ladder]
    public static IEnumerable<RankingMatchBattleConfig> Battles()
    {
        foreach ((int division, int number) in AllBattles)
        {
            int id = BattleId(division, number);
            (int fighter, int shooter) = (EnemyId(id, Kind.Fighter), EnemyId(id, Kind.Shooter));
            // The last battle names itself as NextId. GearReward halves the number in whole
            // division, so battles 1, 2 and 3 of division 1 give 20, 21 and 21.
            yield return new RankingMatchBattleConfig
            {
                TypeId = id,
                NextId = BattleId(division, Math.Min(number + 1, BattlesADivision)),
                StageName = $"第{number}战 {Team(division, number).Name}",
                Division = DivisionId(division),
                level = number,
                Wave = $"{fighter}_4,{fighter}_3|{shooter}_2,{EnemyId(id, Kind.Champion)}_1",
                ScoreReward = $"{70 + 10 * division + 2 * number}",
                GearReward = $"{18 + 2 * division + number / 2}",
            };
        }
    }

    [Ladder]
    public static IEnumerable<RankingMatchEnemyConfig> Enemies()
    {
        foreach ((int division, int number) in AllBattles)
        {
            (_, int fighter, int shooter, int champion) = Team(division, number);
            yield return Enemy(division, number, Kind.Fighter, hp: 15, attack: 2, fighter);
            yield return Enemy(division, number, Kind.Shooter, hp: 12, attack: 3, shooter);
            yield return Enemy(division, number, Kind.Champion, hp: 320, attack: 11, champion);
        }
    }

    private static RankingMatchEnemyConfig Enemy(int division, int number, Kind kind, int hp, int attack, int look)
    {
        (string health, string blow) = Campaign.As(40 * division + 15 + 4 * number, hp, attack);
        return new RankingMatchEnemyConfig
        {
            TypeId = EnemyId(BattleId(division, number), kind),
            EnemyType = kind == Kind.Champion ? 2 : 1,
            Division = DivisionId(division),
            show = $"{look}",
            BossHP = health,
            Attack = blow,
            AtkSpeed = 6000,
            MoveSpeed = 9000,
        };
    }

    /// <summary>
    /// Each division starts one team further on, and the round repeats after seven battles. Battles
    /// and Enemies both ask here, which keeps the team in StageName and the looks of its enemies
    /// together.
    /// </summary>
    private static (string Name, int Fighter, int Shooter, int Champion) Team(int division, int number) =>
        _teams[(division + number - 2) % _teams.Length];

    /// <summary>
    /// Place p stands at index p - 1, so places that win nothing still need their 0.
    /// </summary>
    private static List<int> ByPlace(Func<int, int> value) => [.. Enumerable.Range(1, Leagues.GroupSize).Select(value)];

    private static int DivisionId(int division) => Leagues.LowestDivision + division - 1;
    /// <summary>
    /// Battle 7 of division 2 is 207 and its champion 2079; numbers must stay below 100 to keep
    /// divisions apart.
    /// </summary>
    private static int BattleId(int division, int number) => 100 * division + number;
    private static int EnemyId(int battleId, Kind kind) => 10 * battleId + (int)kind;
}
