/*
 * Copies an object graph by reflection. CloneObject makes a new object of the source's runtime
 * type and fills its writable properties, CloneValue chooses how each value is copied, and the
 * helpers for arrays, dictionaries and other collections pass their elements back to it. The
 * recursion ends at null, strings, enums and primitives, which are shared as they are.
 */
using System.Collections;
using System.Reflection;

namespace Kestrune.Data;

/// <summary>Deep copies of plain objects, property by property.</summary>
public static class CloneUtil
{
    private const BindingFlags Instance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>The type needs a constructor without parameters, and the object no way back to itself.</summary>
    public static T CloneObject<T>(T source) where T : class
    {
        object copy = Activator.CreateInstance(source.GetType())!;
        // State that no writable property exposes stays as the constructor left it. Indexers are
        // skipped because reading one needs an argument.
        foreach (var property in source.GetType().GetProperties(Instance))
            if (property.CanWrite && property.GetIndexParameters().Length == 0)
                property.SetValue(copy, CloneValue(property.GetValue(source)));
        return (T)copy;
    }

    /// <summary>
    /// Order matters: arrays and dictionaries are IEnumerable too, so their cases must come first.
    /// </summary>
    private static object? CloneValue(object? value) => value switch
    {
        null or string or Enum => value,
        _ when value.GetType().IsPrimitive => value,
        Array array => CloneArray(array),
        IDictionary dictionary => CloneDictionary(dictionary),
        IEnumerable items => CloneCollection(items),
        _ => CloneObject(value),
    };

    private static Array CloneArray(Array array)
    {
        var copy = Array.CreateInstance(array.GetType().GetElementType()!, array.Length);
        for (int i = 0; i < array.Length; i++)
            copy.SetValue(CloneValue(array.GetValue(i)), i);
        return copy;
    }

    private static IDictionary CloneDictionary(IDictionary dictionary)
    {
        var copy = (IDictionary)Activator.CreateInstance(dictionary.GetType())!;
        foreach (DictionaryEntry entry in dictionary)
            copy.Add(CloneValue(entry.Key)!, CloneValue(entry.Value));
        return copy;
    }

    private static object CloneCollection(IEnumerable items)
    {
        object copy = Activator.CreateInstance(items.GetType())!;
        // IEnumerable declares no Add, so the runtime type must offer exactly one by that name.
        var add = items.GetType().GetMethod("Add", Instance)!;
        foreach (object? item in items)
            add.Invoke(copy, [CloneValue(item)]);
        return copy;
    }
}
