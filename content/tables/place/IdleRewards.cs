using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// What gathers by itself at each stage. A material comes in where the feature that spends it opens, and trait essence three stages
/// before.
/// </summary>
internal static class IdleRewards
{
    private const int TalentStage = 16, TraitStage = 44;

    [Ladder]
    public static IEnumerable<IdleChestConfig> Stages() =>
        Campaign.Stages().DistinctBy(wave => wave.StageId).Select((wave, index) => new IdleChestConfig
        {
            TypeId = wave.StageId,
            StageId = wave.StageId,
            Gold = Campaign.IdleMinutes(1, index + 1),
            DropItem = string.Join(',', Materials(index + 1)),
            Trait = index + 1 >= TraitStage ? $"{ItemId.TraitEssence}_{1 + (index + 1) / 100}" : null,
        });

    private static IEnumerable<string> Materials(int stage)
    {
        yield return $"{ItemId.ExpStone}_{3 + stage / 60}";
        if (stage >= TalentStage) yield return $"{ItemId.TalentPoint}_{1 + stage / 150}";
    }
}
