namespace Kestrune.Engine;

/// <summary>All living objects: the roots of the tree and what is about to leave it.</summary>
public static class SceneTree
{
    private static readonly List<GameObject> _roots = [];
    private static readonly List<GameObject> _doomed = [];

    public static IReadOnlyList<GameObject> Roots => _roots;

    /// <summary>The first active object with this tag.</summary>
    public static GameObject? FindWithTag(string tag)
    {
        foreach (GameObject root in _roots)
            if (Find(root, o => o.Tag == tag) is { } found) return found;
        return null;
    }

    /// <summary>The first active object with this name.</summary>
    public static GameObject? Find(string name)
    {
        foreach (GameObject root in _roots)
            if (Find(root, o => o.Name == name) is { } found) return found;
        return null;
    }

    private static GameObject? Find(GameObject from, Predicate<GameObject> match)
    {
        if (!from.ActiveInHierarchy || from.IsDestroyed) return null;
        if (match(from)) return from;
        for (int i = 0; i < from.Transform.ChildCount; i++)
            if (Find(from.Transform.GetChild(i).GameObject, match) is { } found) return found;
        return null;
    }

    internal static void AddRoot(GameObject it) => _roots.Add(it);

    internal static void RemoveRoot(GameObject it) => _roots.Remove(it);

    internal static void MarkForDestruction(GameObject it)
    {
        it.MarkDestroyed();
        _doomed.Add(it);
    }

    /// <summary>Ends what was destroyed during the frame. Callbacks may destroy more; that goes in the same sweep.</summary>
    internal static void SweepDestroyed()
    {
        for (int i = 0; i < _doomed.Count; i++)
        {
            GameObject it = _doomed[i];
            it.TearDown();
            it.Transform.Detach();
        }
        _doomed.Clear();
    }

    internal static void Clear()
    {
        while (_roots.Count > 0)
        {
            foreach (GameObject root in _roots.ToArray()) GameObject.Destroy(root);
            SweepDestroyed();
        }
        _doomed.Clear();
    }
}
