using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>What one feature grants the hero, as the server last said. The first word after a login is stored silently.</summary>
public sealed class GrantedAttributes(int changeEvent)
{
    /// <summary>The server has spoken since the login.</summary>
    private bool InitAttred;

    /// <summary>By attribute id.</summary>
    public DictionaryEx<int, long> Map { get; } = new(0);

    public void Refill(AttrSet? attributes)
    {
        Map.Refill(attributes);
        if (InitAttred) EventDispatcher.TriggerEvent(changeEvent);
        InitAttred = true;
    }

    public void Clear()
    {
        Map.Clear();
        InitAttred = false;
    }
}
