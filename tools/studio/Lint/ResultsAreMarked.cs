namespace Kestrune.Studio;

/// <summary>A window in which one can only say "fine" shows a result, and must not stand in the way of who taps on.</summary>
internal sealed class ResultsAreMarked : Check
{
    public override IEnumerable<string> Faults(Content content) =>
        from it in content.ViewTemplates
        let made = content.Make(it.Template)
        where made.GetComponent<ShowsResult>() == null && OnlySaysFine(made)
        select $"{Content.Place(it.Template.Root)}  {it.View.Name} shows a result, and wants with=\"{nameof(ShowsResult)}\"";

    private static bool OnlySaysFine(GameObject window)
    {
        // What lies beside the window closes it, too, and a reward only explains itself.
        GameObject[] buttons =
        [
            .. window.GetComponentsInChildren<Component>(includeInactive: true)
                .Where(it => it is IPointerClick and not TapBeside && it.GetComponent<ItemScript>() == null)
                .Select(it => it.GameObject),
        ];
        return buttons.Any(it => it.GetComponentInChildren<Text>(includeInactive: true) != null)
            && buttons.All(it => it.GetComponent<CloseControl>() is { Enabled: true });
    }
}
