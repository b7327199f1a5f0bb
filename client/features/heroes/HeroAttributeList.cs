using System.Numerics;

namespace Kestrune.Client;

/// <summary>Which attributes the hero panel lists: six always, the others once something has raised them.</summary>
public static class HeroAttributeList
{
    private static readonly int[] fixAttrIds =
        [AttrId.Attack, AttrId.Hp, AttrId.RestoreHp, AttrId.AtkSpeed, AttrId.CritRate, AttrId.CritDmgPercent];

    private static readonly int[] showAttrIds =
    [
        AttrId.AtkRangePercent, AttrId.MoveSpPercent, AttrId.DodgeRate, AttrId.PartnerDmgPercent, AttrId.PartnerAtkSpPercent,
        AttrId.SkillDmgPercent, AttrId.BossDmgPercent, AttrId.CoinAddPercent, AttrId.HoeAddSpPercent, AttrId.OrePileSpPercent,
        AttrId.OreAddPercent, AttrId.SkillCdPercent, AttrId.IdleRewardPercent, AttrId.HeroExpPercent, AttrId.BaseAtkPercent,
        AttrId.BaseDmgPercent,
    ];

    public static IEnumerable<(int Id, string Value)> Lines() =>
        fixAttrIds.Concat(showAttrIds.Where(id => IsListed(id, Plain(id)) && TextOf(id) != "")).Select(id => (id, TextOf(id)));

    public static bool IsListed(int attrId, BigInteger value) => attrId switch
    {
        AttrId.DodgeRate => value > 0,
        AttrId.BaseAtkPercent => value > 100,
        AttrId.SkillCdPercent => value < PerTenThousand.One,
        _ => value > PerTenThousand.One,
    };

    /// <summary>The cool-down is kept as what is left of it, and shown as what was cut.</summary>
    private static string TextOf(int attrId) => attrId == AttrId.SkillCdPercent
        ? BonusText.Value(attrId, PerTenThousand.One - Plain(attrId))
        : GameRules.GetPlayerAttrForDisplay(attrId);

    private static BigInteger Plain(int attrId) => GameRules.GetPlayerAttr(attrId, withBonus: false);
}
