/*
 * Fills the titles and prices of two draw buttons from the summon's config row and keeps both
 * costs for callers to check before a draw. ShowPrices has to run first, since the costs are 0
 * until then.
 */
namespace Kestrune.Client;

/// <summary>The buttons of the two draws for diamonds, with their sizes and prices.</summary>
public class SummonPrices : UIParts
{
    public Text summon_11_title = null!, summon_35_title = null!;
    public FlagButton summon_11_Btn = null!, summon_35_Btn = null!;

    public int Summon_11_Cost { get; private set; }
    public int Summon_35_Cost { get; private set; }

    public static string Title(int count) => $"召唤{count}次";

    public void ShowPrices(int summonType)
    {
        // Without a row, the titles, prices and costs stay as they were.
        if (SummonTypeConfigTable.Ins.GetConfigItemById(summonType) is not { } config) return;
        (Summon_11_Cost, Summon_35_Cost) = (PairText.Count(config.LowCost), PairText.Count(config.HighCost));
        summon_11_title.Content = Title(config.LowCount);
        summon_35_title.Content = Title(config.HighCount);
        summon_11_Btn.ShowPrice(ItemId.Diamond, Summon_11_Cost);
        summon_35_Btn.ShowPrice(ItemId.Diamond, Summon_35_Cost);
    }
}
