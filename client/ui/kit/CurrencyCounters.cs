namespace Kestrune.Client;

/// <summary>What a window deals in: one <see cref="CurrencyCounter"/> an item.</summary>
public sealed class CurrencyCounters : Component
{
    /// <summary>The item ids to begin with, joined by commas.</summary>
    public string Items { get; set; } = "";

    protected override void Awake() => Show([.. Items.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)]);

    public void Show(params int[] itemIds) =>
        Transform.GetChild(0).GetComponent<CurrencyCounter>()!.ShowRows(itemIds, (counter, itemId) => counter.Item = itemId);
}
