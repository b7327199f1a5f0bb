using Kestrune.Data;
using Kestrune.Pack;
using static Kestrune.Data.AttrId;

namespace Kestrune.Tables;

/// <summary>Seven attributes in seven grades. A roll draws the grade by its chance; within it every attribute is as likely.</summary>
internal static class TraitGrades
{
    /// <summary>Per million.</summary>
    private static readonly int[] _chances = [400_000, 280_000, 170_000, 90_000, 40_000, 15_000, 5_000];

    /// <summary>Percent at each grade. Low grades of attack and health are generous: an unlucky month brings no others.</summary>
    private static readonly (int AttrId, int[] Values)[] _traits =
    [
        (AtkPercent, [15, 30, 60, 100, 160, 320, 640]),
        (HpPercent, [15, 50, 60, 100, 160, 320, 640]),
        (CritRate, [1, 2, 3, 4, 6, 8, 10]),
        (CritDmgPercent, [5, 10, 20, 40, 80, 160, 320]),
        (PartnerDmgPercent, [4, 8, 15, 30, 60, 120, 240]),
        (SkillDmgPercent, [4, 8, 15, 30, 60, 120, 240]),
        (CoinAddPercent, [2, 3, 5, 8, 12, 20, 30]),
    ];

    [Ladder]
    public static IEnumerable<TraitsConfig> Rows() =>
        from trait in _traits.Index()
        from grade in Enumerable.Range(1, _chances.Length)
        select new TraitsConfig
        {
            TypeId = TraitsConfigTable.GetKey(trait.Item.AttrId, grade),
            AttributeGroup = trait.Index + 1,
            AttributeId = trait.Item.AttrId,
            Value = trait.Item.Values[grade - 1] * 100,
            Weight = _chances[grade - 1],
            GradeId = grade,
        };
}
