using System.Numerics;
using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// The campaign: chapters of five stages, each stage of four waves and a boss. Enemies grow by the same factors from stage
/// to stage; their coins grow more slowly, so that whoever only buys attributes falls behind: he reaches stage 15 in a
/// quarter of an hour and stage 30 in two hours. <c>studio pace</c> plays it through.
/// </summary>
internal static class Campaign
{
    private const int FirstStage = 300001;
    private const int StagesInChapter = 5;
    private const int Waves = 5;

    private const double HpGrowth = 1.2, AttackGrowth = 1.16, GoldGrowth = 1.14;

    /// <summary>Places with their common enemies, those that shoot, and the boss of their last stage.</summary>
    private static readonly Dictionary<string, Place> _places = new()
    {
        ["Meadow"] = new([1201, 1202, 1203, 1204], [1601], 1901),
        ["Mushroom"] = new([1401, 1402, 1403, 1404, 1501, 1502], [1503, 1504], 1903),
        ["Desert"] = new([1301, 1302, 1405, 1406, 1305], [1303, 1407], 1905),
        ["Snow"] = new([1309, 1310, 1202, 1306, 1104], [1304], 1902),
        ["Lantern"] = new([1312, 1313, 1311, 1315, 1317, 1308], [1206], 1904),
        ["Volcano"] = new([1101, 1102, 1107, 1205, 1316, 1307], [1206, 1303], 1905),
    };

    private static readonly (string Name, string Place)[] _chapters =
    [
        ("微风草甸", "Meadow"), ("蘑菇密林", "Mushroom"), ("落日沙丘", "Desert"), ("初雪山谷", "Snow"), ("灯笼小镇", "Lantern"), ("熔岩山口", "Volcano"),
        ("蒲公英坡", "Meadow"), ("荧光菌洞", "Mushroom"), ("仙人掌荒原", "Desert"), ("冰凌湖畔", "Snow"), ("河灯夜市", "Lantern"), ("硫烟峡谷", "Volcano"),
        ("城堡后山", "Meadow"), ("巨菇树屋", "Mushroom"), ("失落神庙", "Desert"), ("极光冰原", "Snow"), ("千灯古街", "Lantern"), ("黑曜石桥", "Volcano"),
        ("云影牧场", "Meadow"), ("孢子沼泽", "Mushroom"), ("沙虫之环", "Desert"), ("雪怪巢穴", "Snow"), ("月下祭典", "Lantern"), ("火山王座", "Volcano"),
        ("彩虹尽头", "Meadow"), ("梦境菌海", "Mushroom"), ("法老陵寝", "Desert"), ("永冻王城", "Snow"), ("百鬼夜行", "Lantern"), ("世界炉心", "Volcano"),
    ];

    private static int StageCount => _chapters.Length * StagesInChapter;

    [Ladder]
    public static IEnumerable<MainStageConfig> Stages()
    {
        for (int stage = 0; stage < StageCount; stage++)
            for (int wave = 1; wave <= Waves; wave++)
            {
                (string name, string place) = _chapters[stage / StagesInChapter];
                yield return new MainStageConfig
                {
                    TypeId = (FirstStage + stage) * 100 + wave,
                    StageId = FirstStage + stage,
                    NextStage = stage + 1 < StageCount ? FirstStage + stage + 1 : 0,
                    StageName = $"{stage / StagesInChapter + 1}-{stage % StagesInChapter + 1} {name}",
                    Wave = wave,
                    EnemyList = [.. EnemiesOf(stage, wave)],
                    Time = wave == Waves ? 30 : 0,
                    SceneRsc = $"Scenes/{place}",
                };
            }
    }

    /// <summary>Crowds grow with the waves, and with the first chapters.</summary>
    private static IEnumerable<int> EnemiesOf(int stage, int wave)
    {
        if (wave == Waves) return [Key(stage, Kind.Boss)];
        int crowd = 2 + wave / 2 + Math.Min(stage / StagesInChapter, 2);
        int shooters = stage == 0 ? 0 : wave / 2;
        int giants = wave == 4 && stage > 0 ? 1 : 0;
        return [.. Enumerable.Repeat(Key(stage, Kind.Giant), giants), .. Enumerable.Repeat(Key(stage, Kind.Common), crowd), .. Enumerable.Repeat(Key(stage, Kind.Shooter), shooters)];
    }

    [Ladder]
    public static IEnumerable<MainStageEnemyConfig> Enemies()
    {
        for (int stage = 0; stage < StageCount; stage++)
        {
            Place place = _places[_chapters[stage / StagesInChapter].Place];
            bool isLast = stage % StagesInChapter == StagesInChapter - 1;
            yield return Enemy(stage, Kind.Common, hp: 20, attack: 3, speed: 6000, move: 9000, gold: 3, scale: 100, place.Common);
            yield return Enemy(stage, Kind.Shooter, hp: 14, attack: 4, speed: 5000, move: 8000, gold: 4, scale: 100, place.Shooters);
            yield return Enemy(stage, Kind.Giant, hp: 50, attack: 5, speed: 4000, move: 6500, gold: 8, scale: 145, place.Common);
            // The first bosses teach, later ones are the wall that a player has to grow for.
            int might = Math.Min(stage, 15);
            // Only the last boss of a chapter is one of the great ones; the others are giants of the place.
            yield return Enemy(stage, Kind.Boss, hp: (isLast ? 180 : 140) + 12 * might, attack: (isLast ? 9 : 7) + 2 * might, speed: 6000, move: 8000, gold: 25,
                scale: isLast ? 100 : 190, isLast ? [place.Boss] : [place.Common[stage % place.Common.Length]]);
        }
    }

    private static MainStageEnemyConfig Enemy(int stage, Kind kind, int hp, int attack, int speed, int move, int gold, int scale, int[] looks) => new()
    {
        TypeId = Key(stage, kind),
        EnemyId = Key(stage, kind),
        EnemyType = kind == Kind.Boss ? 2 : 1,
        HP = Text(hp, HpGrowth, stage),
        Attack = Text(attack, AttackGrowth, stage),
        AtkSpeed = speed,
        MoveSpeed = move,
        GoldAbtain = Text(gold, GoldGrowth, stage),
        EnemyRescId = [.. looks],
        Scale = scale,
    };

    private static string Text(double first, double growth, int stage) => BigInteger.Max(1, Curve.Power(first, growth, stage)).ToString();

    private static int Key(int stage, Kind kind) => (FirstStage + stage) * 10 + (int)kind;

    private enum Kind
    {
        Common = 1,
        Shooter = 2,
        Giant = 3,
        Boss = 9,
    }

    private sealed record Place(int[] Common, int[] Shooters, int Boss);
}
