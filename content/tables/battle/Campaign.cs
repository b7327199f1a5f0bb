using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// The campaign: chapters of five stages, each stage of four waves and a boss. The last boss of a chapter is a great one, before
/// whom a player has to grow. Enemies grow faster than what their coins buy: attributes alone stall in chapter 3, and from
/// there on it takes what is summoned and all else that opens. <c>tools/bot</c> measures it.
/// </summary>
internal static class Campaign
{
    private const int FirstStage = MainStageConfigTable.FirstStageId, BossWave = MainStageConfigTable.BossRound;
    private const int StagesInChapter = 5;
    private const int StageCount = 420;
    private const double BossHp = 250, BossAttack = 15;

    /// <summary>From an enemy's look to that of the king of its kind.</summary>
    private const int KingsOffset = 1000;

    // Health leaps while the summons and the gold dungeon open. Then comes the first evening of somebody who stays for two hours: each
    // stage asks for about as much more as the coins of a few minutes buy, for him and for those whom adverts carry further. It is
    // steeper in the first week, when every system is young, and follows the slowing player from there: a poor day makes him a quarter
    // stronger, and must still bring a stage. Past 330 come only those whom adverts help, and none of them ends the campaign in his first
    // month. The great boss of 265 has no more than his neighbour: he shoots, and held up whoever came so late in the month. Attack follows
    // the player's health in the same way.
    private static readonly Growth _hp =
        new((1, 1.345), (5, 1.8), (18, 1.28), (25, 1.18), (29, 1.165), (37, 1.2), (60, 1.235), (88, 1.215),
            (102, 1.27), (140, 1.195), (185, 1.123), (264, 1), (265, 1.123), (330, 1.17));
    private static readonly Growth _attack =
        new((1, 1.24), (5, 1.35), (15, 1.157), (25, 1.125),
            (75, 1.225), (110, 1.17), (125, 1.125), (165, 1.077));

    // Kills pay far more in the first evening, when nothing else makes a waiting player stronger. From stage 103 on they hardly grow, for
    // the attributes' ladders must last. A minute of absence pays ten common enemies at first, and about two from stage 103 on: so a fifth
    // to a half of a day's coins gather while he is away. Keep the two together; the bot promises it with both limits.
    private static readonly Growth _idle = new((1, 1.25), (25, 1.07), (41, 1.187), (101, 1), (322, 1.03));
    private static readonly Growth _gold = new((1, 1.25), (25, 1.07), (31, 1.19), (42, 1.23), (52, 1.185), (103, 1), (330, 1.031));

    /// <summary>
    /// The first four waves of each stage of a chapter. Each stage is about something else: a few to warm up, shots from behind,
    /// swarms, giants, and all of them before the great boss.
    /// </summary>
    private static readonly Wave[][] _waves =
    [
        [new(Common: 2), new(Common: 3), new(Common: 3, Shooters: 1), new(Common: 4, Shooters: 1)],
        [new(Common: 2, Shooters: 1), new(Common: 2, Shooters: 2), new(Common: 3, Shooters: 2), new(Common: 3, Shooters: 3)],
        [new(Small: 5), new(Common: 1, Small: 5), new(Small: 7, Shooters: 1), new(Small: 10)],
        [new(Common: 3), new(Common: 2, Giants: 1), new(Common: 2, Shooters: 1, Giants: 1), new(Common: 2, Giants: 2)],
        [new(Common: 3, Shooters: 1), new(Common: 2, Small: 4), new(Common: 3, Shooters: 1, Giants: 1), new(Common: 2, Small: 3, Shooters: 1, Giants: 1)],
    ];

    /// <summary>
    /// Places with their enemies, those that shoot, and their great boss. Two kinds of enemies meet in a stage, and each next
    /// stage brings a new one.
    /// </summary>
    private static readonly Dictionary<string, Place> _places = new()
    {
        ["Meadow"] = new([1201, 1501, 1204, 1202, 1502, 1205, 1203], [1601], 1901),
        ["Mushroom"] = new([1401, 1101, 1402, 1102, 1403, 1103, 1404], [1503, 1504], 1903),
        ["Desert"] = new([1405, 1301, 1305, 1406, 1302, 1307], [1407, 1303], 1902),
        ["Snow"] = new([1309, 1104, 1306, 1310, 1105, 1317, 1106], [1206, 1304], 1905),
        ["Lantern"] = new([1312, 1315, 1311, 1313, 1301, 1314], [1206, 1308], 1904),
        ["Volcano"] = new([1316, 1205, 1203, 1306, 1318, 1302], [1107, 1108, 1109], 1906),
        ["Beach"] = new([1202, 1307, 1204, 1305, 1203, 1406], [1206, 1407], 1907),
        ["Cave"] = new([1316, 1104, 1402, 1305, 1105, 1403, 1106], [1206, 1504], 1908),
        ["Maple"] = new([1404, 1312, 1502, 1205, 1401, 1314], [1601, 1503], 1909),
        ["Marsh"] = new([1201, 1102, 1311, 1501, 1313, 1101], [1503, 1504], 1910),
        ["Aurora"] = new([1306, 1310, 1202, 1317, 1309, 1103], [1308, 1108], 1911),
        ["Sky"] = new([1309, 1316, 1306, 1310, 1318, 1311], [1303, 1304], 1912),
    };

    /// <summary>Seven rounds through the places, each name after something that is seen there.</summary>
    private static readonly (string Name, string Place)[] _chapters =
    [
        ("微风草甸", "Meadow"), ("蘑菇密林", "Mushroom"), ("落日沙丘", "Desert"), ("初雪山谷", "Snow"),
        ("灯笼小镇", "Lantern"), ("熔岩山口", "Volcano"), ("椰风海滩", "Beach"), ("荧光洞窟", "Cave"),
        ("红叶古道", "Maple"), ("烟雨竹泽", "Marsh"), ("极光冰原", "Aurora"), ("云端长桥", "Sky"),

        ("风车山坡", "Meadow"), ("巨菇树屋", "Mushroom"), ("仙人掌荒原", "Desert"), ("雪松林道", "Snow"),
        ("樱花夜市", "Lantern"), ("焦木荒原", "Volcano"), ("灯塔海角", "Beach"), ("水晶矿道", "Cave"),
        ("夕照枫亭", "Maple"), ("荷塘栈桥", "Marsh"), ("冰屋渔村", "Aurora"), ("浮空群岛", "Sky"),

        ("城堡郊野", "Meadow"), ("青苔幽径", "Mushroom"), ("失落神庙", "Desert"), ("雪橇长坡", "Snow"),
        ("千灯古街", "Lantern"), ("硫烟峡谷", "Volcano"), ("贝壳浅湾", "Beach"), ("地底暗湖", "Cave"),
        ("金秋塔林", "Maple"), ("听雨渡口", "Marsh"), ("星夜冻湖", "Aurora"), ("彩虹尽头", "Sky"),

        ("雏菊小径", "Meadow"), ("孢子林地", "Mushroom"), ("石猫古道", "Desert"), ("沉睡雪峰", "Snow"),
        ("月下祭典", "Lantern"), ("火山王座", "Volcano"), ("沙堡海岸", "Beach"), ("紫晶回廊", "Cave"),
        ("落叶长街", "Maple"), ("雾锁青峰", "Marsh"), ("雪怪巢穴", "Aurora"), ("晨曦神殿", "Sky"),

        ("云影牧场", "Meadow"), ("菌王领地", "Mushroom"), ("法老陵寝", "Desert"), ("冰龙雪岭", "Snow"),
        ("百鬼夜行", "Lantern"), ("世界炉心", "Volcano"), ("海盗港湾", "Beach"), ("巨像深窟", "Cave"),
        ("古木秋山", "Maple"), ("蛙鸣深潭", "Marsh"), ("永冻王城", "Aurora"), ("天穹之门", "Sky"),

        ("麦浪原野", "Meadow"), ("萤火菇谷", "Mushroom"), ("流沙王陵", "Desert"), ("风雪隘口", "Snow"),
        ("长明灯海", "Lantern"), ("烈焰深渊", "Volcano"), ("潮汐尽头", "Beach"), ("星辉晶宫", "Cave"),
        ("万枫之巅", "Maple"), ("碧水仙泽", "Marsh"), ("极夜冰冠", "Aurora"), ("众星王座", "Sky"),

        ("花海彼岸", "Meadow"), ("太古菌海", "Mushroom"), ("星沙遗迹", "Desert"), ("霜天绝顶", "Snow"),
        ("不夜天街", "Lantern"), ("赤焰王城", "Volcano"), ("归潮群岛", "Beach"), ("龙骨晶洞", "Cave"),
        ("霜叶禅林", "Maple"), ("云梦大泽", "Marsh"), ("永昼冰川", "Aurora"), ("星海云阶", "Sky"),
    ];

    [Ladder]
    public static IEnumerable<MainStageConfig> Stages()
    {
        for (int stage = 0; stage < StageCount; stage++)
            for (int wave = 1; wave <= BossWave; wave++)
            {
                (string name, string place) = _chapters[stage / StagesInChapter];
                yield return new MainStageConfig
                {
                    TypeId = MainStageConfigTable.GetKeyByStageIdAndWave(FirstStage + stage, wave),
                    StageId = FirstStage + stage,
                    // The last stage goes round: quests and coins need enemies after it, too.
                    NextStage = FirstStage + Math.Min(stage + 1, StageCount - 1),
                    StageName = $"{stage / StagesInChapter + 1}-{stage % StagesInChapter + 1} {name}",
                    Wave = wave,
                    EnemyList = [.. EnemiesOf(stage, wave)],
                    Time = wave == BossWave ? 30 : 0,
                    SceneRsc = $"Scenes/{place}",
                };
            }
    }

    private static IEnumerable<int> EnemiesOf(int stage, int number)
    {
        if (number == BossWave) return [Key(stage, Kind.Boss)];
        Wave wave = _waves[stage % StagesInChapter][number - 1];
        // Crowds grow for some chapters.
        int more = Math.Min(stage / StagesInChapter, 3);
        return
        [
            .. Enumerable.Repeat(Key(stage, Kind.Giant), wave.Giants),
            .. Enumerable.Repeat(Key(stage, Kind.Common), wave.Common == 0 ? 0 : wave.Common + more),
            .. Enumerable.Repeat(Key(stage, Kind.Small), wave.Common == 0 ? wave.Small + more : wave.Small),
            // Nobody shoots at a hero who takes his first steps.
            .. Enumerable.Repeat(Key(stage, Kind.Shooter), stage == 0 ? 0 : wave.Shooters),
        ];
    }

    [Ladder]
    public static IEnumerable<MainStageEnemyConfig> Enemies()
    {
        for (int stage = 0; stage < StageCount; stage++)
        {
            Place place = _places[_chapters[stage / StagesInChapter].Place];
            int visit = stage / StagesInChapter / _places.Count, step = stage % StagesInChapter;
            int known = place.Enemies[(visit * 2 + step) % place.Enemies.Length], newcomer = place.Enemies[(visit * 2 + step + 1) % place.Enemies.Length];
            int shooter = place.Shooters[(visit + step) % place.Shooters.Length];

            yield return Enemy(stage, Kind.Common, hp: 17, attack: 2, speed: 6000, move: 9000, gold: 10, scale: 100, known, newcomer);
            yield return Enemy(stage, Kind.Small, hp: 8, attack: 1, speed: 8000, move: 13000, gold: 6, scale: 70, newcomer);
            yield return Enemy(stage, Kind.Shooter, hp: 13, attack: 3, speed: 5000, move: 8000, gold: 12, scale: 100, shooter);
            yield return Enemy(stage, Kind.Giant, hp: 45, attack: 5, speed: 4000, move: 6500, gold: 25, scale: 150, newcomer);
            yield return step == StagesInChapter - 1
                ? Enemy(stage, Kind.Boss, hp: BossHp * Greatness(stage), attack: BossAttack * Math.Sqrt(Greatness(stage)),
                    speed: 6000, move: 8000, gold: 150, scale: 100, place.Boss)
                : Enemy(stage, Kind.Boss, hp: BossHp, attack: BossAttack,
                    speed: 6000, move: 8000, gold: 60, scale: 180, newcomer + KingsOffset);
        }
    }

    /// <summary>
    /// How many common bosses a great one is worth. A player grows more slowly with every week, and a day's growth must always
    /// get him past the next wall.
    /// </summary>
    private static double Greatness(int stage) => 1 + 0.72 * Math.Pow(0.93, stage);

    /// <summary>
    /// For enemies of other modes: these numbers of the first stage, grown to stage <paramref name="number"/>.
    /// Whoever has just cleared a stage deals about 10 of its health a second.
    /// </summary>
    public static (string Hp, string Attack) As(int number, double hp = 0, double attack = 0) =>
        (_hp.At(hp, number - 1), _attack.At(attack, number - 1));

    /// <summary>What so many minutes of absence pay after stage <paramref name="number"/>, the unit of all other coin rewards.</summary>
    public static string IdleMinutes(int count, int number) => _idle.At(100 * count, number - 1);

    private static MainStageEnemyConfig Enemy(
        int stage, Kind kind, double hp, double attack, int speed, int move, int gold, int scale, params int[] looks) => new()
        {
            TypeId = Key(stage, kind),
            EnemyId = Key(stage, kind),
            EnemyType = kind == Kind.Boss ? 2 : 1,
            HP = _hp.At(hp, stage),
            Attack = _attack.At(attack, stage),
            AtkSpeed = speed,
            MoveSpeed = move,
            GoldAbtain = _gold.At(gold, stage),
            EnemyRescId = [.. looks],
            Scale = scale,
        };

    private static int Key(int stage, Kind kind) => (FirstStage + stage) * 10 + (int)kind;

    private enum Kind
    {
        Common = 1,
        Shooter = 2,
        Giant = 3,
        Small = 4,
        Boss = 9,
    }

    private sealed record Wave(int Common = 0, int Small = 0, int Shooters = 0, int Giants = 0);

    private sealed record Place(int[] Enemies, int[] Shooters, int Boss);

    /// <summary>Factors from stage to stage, each from the stage that it names up to that of the next.</summary>
    private sealed class Growth(params (int From, double Factor)[] stretches)
    {
        /// <param name="steps">Stages after the first.</param>
        public string At(double first, int steps)
        {
            double factor = 1;
            for (int stage = 1; stage <= steps; stage++) factor *= stretches.Last(stretch => stretch.From <= stage).Factor;
            return Curve.Power(first, factor, 1).ToString();
        }
    }
}
