namespace Kestrune.Data;

/// <summary>The catalogue of the treasures or of the supplies: keepsakes, of which one of each type is worn.</summary>
public interface IKeepsakeTable
{
    /// <summary>In the order of their first rows.</summary>
    IReadOnlyList<int> AllTypes { get; }

    /// <summary>In the order of the rows; none for a type without any.</summary>
    List<int>? GetIdsByType(int type);

    /// <summary>0 for what does not exist.</summary>
    int GetTypeById(int id);

    /// <summary>For an id that ought to exist: one that does not is logged.</summary>
    int? ExpectTypeOf(int id);

    /// <summary>What it does while it is worn, with places for the numbers of its skill.</summary>
    string GetDescription(int id);
}

/// <summary>Sorts the rows of a catalogue of keepsakes by their types.</summary>
public abstract class KeepsakeTable<TTable, TConfig>(Func<TConfig, int> typeOf, Func<TConfig, string> descriptionOf)
    : BaseConfigTable<TTable, TConfig>, IKeepsakeTable
    where TTable : KeepsakeTable<TTable, TConfig>, new()
    where TConfig : class, IConfig
{
    public OrderedDictionary<int, List<int>> TypeToIds { get; } = [];
    public IReadOnlyList<int> AllTypes => TypeToIds.Keys;

    public List<int>? GetIdsByType(int type) => TypeToIds.GetValueOrDefault(type);
    public int GetTypeById(int id) => Find(id) is { } row ? typeOf(row) : 0;
    public string GetDescription(int id) => Find(id) is { } row ? descriptionOf(row) : "";

    protected override void OnAddConfig(TConfig config) => TypeToIds.GetOrNew(typeOf(config)).Add(config.GetKey());

    public int? ExpectTypeOf(int id) => GetConfigItemById(id) is { } row ? typeOf(row) : null;
}
