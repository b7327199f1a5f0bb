namespace Kestrune.Data;

/// <summary>Questions about sets of flags. They are asked in battle and allocate nothing.</summary>
public static class FlagsUtil
{
    /// <summary>Whether some declared member, other than the empty one, is whole in both sets.</summary>
    public static bool HasUnite<T>(T source, T target) where T : struct, Enum
    {
        foreach (T member in Declared<T>.Members)
            if (source.HasFlag(member) && target.HasFlag(member))
                return true;
        return false;
    }

    /// <summary>The declared members that share a bit with the set, in ascending order.</summary>
    public static List<T> SplitEnum<T>(T e) where T : struct, Enum
    {
        long bits = Convert.ToInt64(e);
        return [.. Declared<T>.Members.Where(member => (bits & Convert.ToInt64(member)) > 0)];
    }

    private static class Declared<T> where T : struct, Enum
    {
        public static readonly T[] Members = [.. Enum.GetValues<T>().Where(member => Convert.ToInt64(member) != 0)];
    }
}
