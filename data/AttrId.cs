namespace Kestrune.Data;

/// <summary>
/// Attribute ids, the field numbers of the attribute message. Rates, speeds, ranges and times are stored times 10000.
/// The first group are no attributes of a unit; features grant them and the formulas of the others use them up.
/// </summary>
public static class AttrId
{
    public const int CritDamage = 4, AtkPercent = 10, HpPercent = 11, AtkSpPercent = 12, HeroExp = 31, BaseAtk = 33;

    public const int Attack = 1, Hp = 2, RestoreHp = 3, AtkSpeed = 5, AtkRange = 6, CritRate = 7, DoubleHitRate = 8, TripleHitRate = 9;
    public const int AtkRangePercent = 13, CritDmgPercent = 14, MoveSpeed = 15, MoveSpPercent = 16, DodgeRate = 17;
    public const int PartnerDmgPercent = 18, PartnerAtkSpPercent = 19, SkillDmgPercent = 20, BossDmgPercent = 21, CoinAddPercent = 22;
    public const int HoeAddSpPercent = 23, OrePileSpPercent = 24, OreAddPercent = 25, SkillCdPercent = 26;
    public const int BattleTime = 27, IdleRewardPercent = 28, EnemyAtkPercent = 29, EnemyMoveSpPercent = 30;
    public const int HeroExpPercent = 32, BaseAtkPercent = 34, BaseDmgPercent = 35, HoeMaxAdd = 36;

    /// <summary>One past the highest id.</summary>
    public const int End = 37;

    /// <summary>Whether units carry the attribute.</summary>
    public static bool IsOfUnits(int id) =>
        id is > 0 and < End and not (CritDamage or AtkPercent or HpPercent or AtkSpPercent or HeroExp or BaseAtk);

    /// <summary>These outgrow 64 bits.</summary>
    public static bool IsBig(int id) => id is Attack or Hp or RestoreHp or CritDmgPercent;
}
