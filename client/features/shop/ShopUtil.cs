namespace Kestrune.Client;

/// <summary>Keeps the cells of the shop's gift packs at hand.</summary>
public sealed class ShopUtil : Singleton<ShopUtil>
{
    /// <summary>Templates of the gift cells; the shop brings them.</summary>
    private static readonly string[] _cells = [];

    public override void Init() { }
    public override void Destroy() { }

    /// <summary>Starts the loads and returns their number; calls back for each that is done.</summary>
    public int PreLoaded(Action onLoaded)
    {
        foreach (string key in _cells) Assets.LoadTemplate(key).Completed += _ => onLoaded();
        return _cells.Length;
    }
}
