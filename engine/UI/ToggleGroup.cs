namespace Kestrune.Engine;

/// <summary>Lets at most one of the toggles below be on.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> _toggles = [];

    /// <summary>Whether a tap on the one that is on switches it off.</summary>
    public bool AllowNone { get; set; }

    internal void Add(Toggle toggle)
    {
        _toggles.Add(toggle);
        if (toggle.IsOn) SwitchOffOthers(toggle, report: false);
    }

    internal void Remove(Toggle toggle) => _toggles.Remove(toggle);

    internal void SwitchOffOthers(Toggle chosen, bool report)
    {
        foreach (Toggle other in _toggles.ToArray())
        {
            if (other == chosen) continue;
            if (report) other.IsOn = false;
            else other.SetSilently(false);
        }
    }
}
