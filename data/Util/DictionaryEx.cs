using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Data;

/// <summary>
/// A dictionary that answers for missing keys: with a default value, which it does not store, or with a computed one,
/// which it does. Adding a key that is there replaces its value.
/// </summary>
public sealed class DictionaryEx<TKey, TValue> : IDictionary<TKey, TValue> where TKey : notnull
{
    private readonly Dictionary<TKey, TValue> _items;
    private readonly Func<TKey, TValue> ReturnValue;

    public DictionaryEx(TValue defaultValue, IEqualityComparer<TKey>? comparer = null)
        : this(defaultValue, new Dictionary<TKey, TValue>(comparer), isReadOnly: false) { }

    public DictionaryEx(TValue defaultValue, Dictionary<TKey, TValue> items, bool isReadOnly = true) =>
        (_items, ReturnValue, IsReadOnly) = (items, _ => defaultValue, isReadOnly);

    public DictionaryEx(Func<TKey, TValue> getValue, IEqualityComparer<TKey>? comparer = null, bool isReadOnly = false)
        : this(getValue, new Dictionary<TKey, TValue>(comparer), isReadOnly) { }

    public DictionaryEx(Func<TKey, TValue> getValue, Dictionary<TKey, TValue> items, bool isReadOnly = true) =>
        (_items, ReturnValue, IsReadOnly) = (items, key => items[key] = getValue(key), isReadOnly);

    /// <summary>Without an answer for missing keys: reading one throws.</summary>
    public DictionaryEx(Dictionary<TKey, TValue> items) : this(key => items[key], items) { }

    public ICollection<TKey> Keys => _items.Keys;
    public ICollection<TValue> Values => _items.Values;
    public int Count => _items.Count;

    /// <summary>A mark for the reader; it stops no write.</summary>
    public bool IsReadOnly { get; set; }

    public TValue this[TKey key]
    {
        get => _items.TryGetValue(key, out var value) ? value : ReturnValue(key);
        set => _items[key] = value;
    }

    public void Add(TKey key, TValue value) => _items[key] = value;
    public void Add(KeyValuePair<TKey, TValue> item) => _items[item.Key] = item.Value;
    public bool ContainsKey(TKey key) => _items.ContainsKey(key);
    public bool Contains(KeyValuePair<TKey, TValue> item) => _items.Contains(item);
    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => _items.TryGetValue(key, out value);
    public bool Remove(TKey key) => _items.Remove(key);

    /// <summary>Removes the key, whatever value it holds.</summary>
    public bool Remove(KeyValuePair<TKey, TValue> item) => _items.Remove(item.Key);

    public void Clear() => _items.Clear();

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) =>
        ((ICollection<KeyValuePair<TKey, TValue>>)_items).CopyTo(array, arrayIndex);

    // The struct enumerator, so that walking the attributes in a fight allocates nothing.
    public Dictionary<TKey, TValue>.Enumerator GetEnumerator() => _items.GetEnumerator();
    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
