/*
 * Ties a talent tree to its module, currency and reset price, so that callers choose the kind
 * once, through Of.
 */
namespace Kestrune.Data;

/// <summary>What tells the common talents from those of the promotion.</summary>
public sealed record TalentKind(TalentTree Tree, int Module, int Currency, int ResetDiamonds)
{
    public static TalentKind Of(ConfigTables tables, bool isCommon)
    {
        var constants = tables.Constants;
        // Follows the same flag as the constants below, so nodes and currency match.
        var tree = TalentTree.Of(tables, isCommon);
        return isCommon
            ? new(tree, ModuleId.Talents, constants.GetTalentSPId(), constants.GetTalentSPResetDiamond())
            : new(tree, ModuleId.Promotion, constants.GetTalentPPId(), constants.GetTalentPPResetDiamond());
    }
}
