using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>What one feature grants the hero, as the server last said. The first word after a login is stored silently.</summary>
public sealed class GrantedAttributes(int changeEvent)
{
    private bool _isKnown;

    /// <summary>By attribute id.</summary>
    public DictionaryEx<int, long> Map { get; } = new(0);

    public void Refill(AttrSet? attributes)
    {
        Map.Refill(attributes);
        if (_isKnown) EventDispatcher.TriggerEvent(changeEvent);
        _isKnown = true;
    }

    public void Clear()
    {
        Map.Clear();
        _isKnown = false;
    }
}
