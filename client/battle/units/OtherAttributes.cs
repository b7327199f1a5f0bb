/*
 * Works out attributes of enemies and summons on the fly, in ten-thousandths where they are
 * shares. An enemy's own attack and speed shrink by the hero's percentages, while a summon borrows
 * a few values from the hero. Ids without a rule of their own fall through to Neutral, whose null
 * says that no value is known here.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Attributes of enemies and summons: most are written by whoever makes the unit.</summary>
public static class OtherAttributes
{
    private const int One = 10000;

    /// <summary>
    /// Multiplies before it divides, so only the end result is cut to a whole number: attack 500
    /// with 2000 gives 500 * 8000 / 10000 = 400.
    /// </summary>
    public static BigInteger EnemyAttack(Combat enemy, HeroEntity? hero) =>
        enemy.EnemyAttack * (One - (hero?.GetIntAttrValue(AttrId.EnemyAtkPercent, true) ?? 0)) / One;

    public static long? OfEnemy(int id, Combat enemy, HeroEntity? hero) => id switch
    {
        AttrId.MoveSpeed => (One - (hero?.GetIntAttrValue(AttrId.EnemyMoveSpPercent, true) ?? 0)) * enemy.EnemyMoveSpeed / One,
        AttrId.SkillDmgPercent or AttrId.BossDmgPercent => 0,
        _ => Neutral(id),
    };

    public static long? OfSummon(int id, HeroEntity hero) => id switch
    {
        AttrId.CritRate or AttrId.SkillDmgPercent or AttrId.BossDmgPercent => hero.GetIntAttrValue(id, true),
        _ => Neutral(id),
    };

    /// <summary>What changes nothing, for attributes that only mean something to the hero.</summary>
    public static long? Neutral(int id) => id switch
    {
        AttrId.AtkRangePercent or AttrId.MoveSpPercent or AttrId.HeroExpPercent or AttrId.BaseDmgPercent => One,
        AttrId.PartnerDmgPercent or AttrId.PartnerAtkSpPercent or AttrId.CoinAddPercent => 0,
        AttrId.SkillCdPercent or AttrId.BaseAtkPercent => 0,
        _ => null,
    };
}
