namespace Kestrune.Data;

/// <summary>For dictionaries whose entries come into being when they are first asked for.</summary>
public static class Dictionaries
{
    public static TValue GetOrNew<TKey, TValue>(this IDictionary<TKey, TValue> entries, TKey key) where TValue : new()
    {
        if (!entries.TryGetValue(key, out var entry)) entries.Add(key, entry = new TValue());
        return entry;
    }
}
