/*
 * Turns one table, _heroes, into three sets of rows: the hero's item, his roster entry and the
 * bonuses he gives at levels 5 to 150. Items, Roster and Effects each walk the table on their own,
 * and the hero's id ties their rows together. Roster also asks HeroSkills for the skill with the
 * same id, which throws if there is none, so a new hero needs an entry there as well. Asset paths
 * are put together from the id, and for the figure from its name too, so changing either points
 * the rows at other assets.
 */
using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>The heroes in the order of the roster. One entry makes a hero's item, his row and his five effects.</summary>
internal static class Heroes
{
    /// <summary>The moment at which the figures' blow meets its target, 1/10000 s.</summary>
    private const int BlowTime = 2500;

    /// <summary>
    /// Percent turns a whole per cent into the tables' unit of 1/10000: 10 * 100 = 1000 is 10 %.
    /// </summary>
    private const int SkillLevel = 10, Percent = 100;
    private const int Strikes = 0, Shoots = 1, Beams = 2;

    /// <param name="Figure">His name in figures/heroes.txt.</param>
    /// <param name="Knack">The attribute of his last effect.</param>
    /// <param name="Mine">Where he mines best.</param>
    private sealed record Hero(int Id, string Figure, string Name, int Grade, string Obtain, Attack Attack, int Knack, Mine Mine, string Story);

    /// <summary>The rows of <see cref="StarTypeConfig"/>.</summary>
    private enum Mine { Rock = 1, Plenty, Elements }

    /// <summary>The cells of <see cref="HeroListConfig"/> that say how he strikes; Hit is an effect's key after "FX_Hit".</summary>
    private sealed record Attack(int AtkType, int ShootSound, int HitSound, string Hit = "01", int ShootType = 0, int Spin = 0);

    /// <summary>
    /// These must stand above _heroes: static fields are initialised in the order of the text, and
    /// heroes built earlier would hold a null Attack. Heroes share these styles, so an edit to Club
    /// changes Tink, Pino, Bea and Rook together.
    /// </summary>
    private static readonly Attack
        Blade = new(Strikes, 2023, 2024),
        Club = new(Strikes, 2023, 2033),
        Flame = new(Strikes, 2023, 2039, "_huo01"),
        Throw = new(Shoots, 2023, 2024, ShootType: 1, Spin: -720),
        Arrow = new(Shoots, 2026, 2027, ShootType: 1),
        Star = new(Shoots, 2023, 2027, ShootType: 2, Spin: 900),
        Spell = new(Shoots, 2030, 2031, "_bing01", ShootType: 1),
        Ray = new(Shoots, 2041, 2029, "_dian01", ShootType: 2),
        Chord = new(Beams, 2030, 2031, "_dian01");

    /// <summary>
    /// Rows come out in this order, which climbs by grade and not by id: 100004 precedes 100003. An
    /// id must be unique, since it keys the item, the roster row, the skill and the effects.
    /// </summary>
    private static readonly Hero[] _heroes =
    [
        new(100001, "Kai", "小凯", 1, From(HeroSource.Start), Throw, AttrId.CritDmgPercent, Mine.Rock,
            "捡到什么就扔什么的少年，红围巾是他的招牌。"),
        new(100002, "Tink", "叮叮", 2, From(HeroSource.SignIn), Club, AttrId.CoinAddPercent, Mine.Plenty,
            "没有一扳手修不好的东西。如果有，就再来一扳手。"),
        new(100004, "Pino", "皮诺", 2, For(2_500), Club, AttrId.CoinAddPercent, Mine.Elements,
            "王宫的大厨，为了新鲜食材亲自上了战场。"),
        new(100003, "Lira", "莉拉", 3, From(HeroSource.Diary), Arrow, AttrId.MoveSpPercent, Mine.Rock,
            "森林里的神射手，能射中百步外的苹果，却总是迷路。"),
        new(100006, "Bea", "碧碧", 3, For(5_000), Club, AttrId.CoinAddPercent, Mine.Plenty,
            "笑眯眯的养蜂人。惹她之前，先数数她有多少只蜜蜂。"),
        new(100007, "Rook", "洛克", 3, For(7_500), Club, AttrId.CritDmgPercent, Mine.Elements,
            "弄丢了船的船长，只好把锚随身带着。"),
        new(100005, "Brom", "布洛姆", 4, From(HeroSource.FirstPurchase), Blade, AttrId.CritDmgPercent, Mine.Rock,
            "北境来的勇士，保养胡子比保养斧头还用心。"),
        new(100008, "Merlo", "梅洛", 4, For(10_000), Spell, AttrId.SkillDmgPercent, Mine.Plenty,
            "记得每颗星星的名字，就是不记得眼镜放在哪儿。"),
        new(100009, "Luna", "露娜", 4, For(12_500), Spell, AttrId.SkillDmgPercent, Mine.Elements,
            "总也睡不醒的提灯人，灯里住着她的小幽灵。"),
        new(100010, "Gawin", "高文", 5, For(18_000), Blade, AttrId.CritDmgPercent, Mine.Rock,
            "从不后退的骑士，据说是因为盔甲太重，转不了身。"),
        new(100011, "Yoru", "夜丸", 5, For(22_000), Star, AttrId.MoveSpPercent, Mine.Plenty,
            "来去无踪的忍者，只有开饭的时候一定找得到。"),
        new(100012, "Rex", "雷克斯", 6, For(30_000), Chord, AttrId.SkillDmgPercent, Mine.Elements,
            "他的吉他从不插电，闪电会自己找上门来。"),
        new(100013, "Nova", "诺娃", 6, From(HeroSource.League), Ray, AttrId.SkillDmgPercent, Mine.Rock,
            "迫降在这里的宇航员，她的飞船还在天上待命。"),
        new(100015, "Ember", "焰姬", 7, From(HeroSource.Pass), Flame, AttrId.CritDmgPercent, Mine.Plenty,
            "龙族的小公主，打个喷嚏就能烤熟一整座粮仓。"),
    ];

    [Ladder]
    public static IEnumerable<ItemConfig> Items() => _heroes.Select(hero => new ItemConfig
    {
        TypeId = hero.Id,
        ItemCategory = ItemConfigTable.Category_Hero,
        ItemType = "英雄",
        Grade = hero.Grade,
        Name = hero.Name,
        Icon = Icon(hero),
        Desc = hero.Story,
    });

    /// <summary>
    /// A hero who strikes gets no BulletResc, yet still has a hit effect and both sounds. One who
    /// shoots needs a weapon asset under his own id, such as Bullet/Hero_100003_weapon for Lira,
    /// while a beam uses the common FX_Beam01.
    /// </summary>
    [Ladder]
    public static IEnumerable<HeroListConfig> Roster() => _heroes.Select(hero => new HeroListConfig
    {
        TypeId = hero.Id,
        HeroName = hero.Name,
        MaxLevel = HeroGrowth.Levels,
        skillUnlockLevel = SkillLevel,
        SkillId = hero.Id,
        skillName = HeroSkills.Of(hero.Id).Name,
        skillDesrcription = HeroSkills.Of(hero.Id).Description,
        AtkType = hero.Attack.AtkType,
        DmgTime = BlowTime,
        ShootType = hero.Attack.ShootType,
        IsSpin = hero.Attack.Spin,
        BulletResc = hero.Attack.AtkType switch
        {
            Shoots => $"Bullet/Hero_{hero.Id}_weapon",
            Beams => "Effect/Prefab/common/FX_Beam01",
            _ => null,
        },
        BulletHitResc = $"Effect/Prefab/common/FX_Hit{hero.Attack.Hit}",
        BulletShootSFX = hero.Attack.ShootSound,
        BulletHitSFX = hero.Attack.HitSound,
        heroresource = Figure(hero),
        HeroUISpine = Figure(hero),
        HeroImage = Icon(hero),
        SkillIcon = $"UIAssets/Atlas/Hero[skill_{hero.Id}]",
        PromotionIcon = $"UIAssets/Atlas/Hero[promote_{hero.Id}]",
        StarMineType = (int)hero.Mine,
        HeroObtain = hero.Obtain,
    });

    /// <summary>
    /// Values grow with the grade: at level 60 a hero of grade 3 gives 20 * 100 * 3 = 6000 attack,
    /// or 60 %. The levels must differ within a hero, as id and level together form the key. A
    /// walking Knack gives a fifth of what others do: 1000 instead of 5000 at grade 5.
    /// </summary>
    [Ladder]
    public static IEnumerable<HeroOwnedConfig> Effects() => _heroes.SelectMany(hero => new[]
    {
        Effect(hero, level: 5, AttrId.AtkPercent, percent: 10),
        Effect(hero, level: 30, AttrId.HpPercent, percent: 10),
        Effect(hero, level: 60, AttrId.AtkPercent, percent: 20),
        Effect(hero, level: 100, AttrId.HpPercent, percent: 20),
        // Walking much faster would only make the fight hard to follow.
        Effect(hero, level: 150, hero.Knack, percent: hero.Knack == AttrId.MoveSpPercent ? 2 : 10),
    });

    /// <param name="percent">For each grade.</param>
    private static HeroOwnedConfig Effect(Hero hero, int level, int attr, int percent) => new()
    {
        TypeId = LevelKey.Of(hero.Id, level),
        attr = attr,
        AttrVal = percent * Percent * hero.Grade,
        icon = $"UIAssets/Atlas/Attr[attr_{IconName(attr)}]",
    };

    /// <summary>
    /// Throws while the rows are being built, so a Knack without an icon name here stops Effects
    /// instead of putting a wrong path in the table.
    /// </summary>
    private static string IconName(int attr) => attr switch
    {
        AttrId.AtkPercent => "attack",
        AttrId.HpPercent => "hp",
        AttrId.CritDmgPercent => "critDmgPercent",
        AttrId.MoveSpPercent => "moveSpeed",
        AttrId.SkillDmgPercent => "skillDmgPercent",
        AttrId.CoinAddPercent => "coinAddPercent",
        _ => throw new ArgumentOutOfRangeException(nameof(attr), "the fight reads no such attribute from heroes"),
    };

    /// <summary>
    /// Joins the source's number and the price with an underscore; for Pino the part after it is
    /// 2500.
    /// </summary>
    private static string For(int diamonds) => $"{(int)HeroSource.Diamonds}_{diamonds}";
    /// <summary>
    /// A source without a price keeps the same two-part form, with 0 in second place.
    /// </summary>
    private static string From(HeroSource source) => $"{(int)source}_0";
    private static string Figure(Hero hero) => $"Character/Prefab/Hero_Prefab/Hero_{hero.Id}_{hero.Figure}";
    private static string Icon(Hero hero) => $"UIAssets/Atlas/Item[{hero.Id}]";
}
