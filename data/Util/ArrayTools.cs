namespace Kestrune.Data;

/// <summary>Picking and ordering by a key.</summary>
public static class ArrayTools
{
    public static List<int> Copy(List<int> list) => [.. list];

    public static T? Find<T>(T[] array, Predicate<T> predicate) => Array.Find(array, predicate);

    /// <summary>The element with the smallest key, the earliest of several; none of an empty list.</summary>
    public static T? GetMin<T, TKey>(List<T> list, Func<T, TKey> key) => Best(list, key, -1);

    /// <summary>The element with the largest key, the earliest of several; none of an empty list.</summary>
    public static T? GetMax<T, TKey>(List<T> list, Func<T, TKey> key) => Best(list, key, 1);

    /// <summary>
    /// Sorts in place. Shop and battle pass show equal keys in the order that just this exchange leaves behind: it swaps
    /// equal keys too, and its inner index never reaches the last element. No other sort may take its place.
    /// </summary>
    public static List<T> SortEx<T, TKey>(List<T> list, Func<T, TKey> key, bool isAscend)
    {
        var order = Comparer<TKey>.Default;
        for (int i = 0; i < list.Count; i++)
        {
            for (int j = 0; j < list.Count - 1; j++)
            {
                int compared = order.Compare(key(list[j]), key(list[i]));
                bool inOrder = isAscend ? compared < 0 : compared > 0;
                if (!inOrder) (list[i], list[j]) = (list[j], list[i]);
            }
        }
        return list;
    }

    private static T? Best<T, TKey>(List<T> list, Func<T, TKey> key, int sign)
    {
        if (list.Count == 0) return default;

        var best = list[0];
        foreach (var item in list)
            if (Math.Sign(Comparer<TKey>.Default.Compare(key(item), key(best))) == sign)
                best = item;
        return best;
    }
}
