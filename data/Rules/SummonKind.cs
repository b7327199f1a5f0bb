using static Kestrune.Data.ItemConfigTable;

namespace Kestrune.Data;

/// <summary>One of the three summons: its gate, its advert, and the categories of items that it draws.</summary>
/// <param name="FirstDrawId">The constant with the items that nobody's first draw lacks: quests and tutorials count on them.</param>
public sealed record SummonKind(int Type, int Module, int Advert, int FirstDrawId, int[] Categories)
{
    public const int Equipment = 2201, Skills = 2202, Companions = 2203;

    /// <summary>The kinds of a draw: by advert, and the small and the large one for diamonds.</summary>
    public const int AdvertDraw = 1, LowDraw = 2, HighDraw = 3;

    /// <summary>In the order of their panels.</summary>
    public static readonly SummonKind[] All =
    [
        new(Equipment, ModuleId.EquipmentSummon, AdvertId.EquipmentSummon, ConstantId.FirstEquipmentDraw,
            [Category_Weapon, Category_Armor]),
        new(Skills, ModuleId.SkillSummon, AdvertId.SkillSummon, ConstantId.FirstSkillDraw, [Category_Skill]),
        new(Companions, ModuleId.CompanionSummon, AdvertId.CompanionSummon, ConstantId.FirstCompanionDraw, [Category_Companion]),
    ];

    public static SummonKind? Find(int type) => Array.Find(All, kind => kind.Type == type);
}
