namespace Kestrune.Client;

/// <summary>
/// How a step names its target below a view: names of parts or flags of buttons, at any depth, with "/" between them.
/// "Items[1]/getBtn" looks below the second part of that name.
/// </summary>
public static class GuidePath
{
    /// <summary>All that match, shown or not, in the order of the template.</summary>
    public static IEnumerable<Transform> Find(Transform root, string path) =>
        path.Split('/').Aggregate<string, IEnumerable<Transform>>([root], (found, step) => Select(found.SelectMany(Below), step));

    private static IEnumerable<Transform> Select(IEnumerable<Transform> parts, string step)
    {
        string[] words = step.Split('[', ']');
        parts = parts.Where(part => part.GameObject.Name == words[0] || part.GetComponent<FlagButton>()?.Flag == words[0]);
        return words.Length > 1 ? parts.Skip(int.Parse(words[1])).Take(1) : parts;
    }

    private static IEnumerable<Transform> Below(Transform part) => part.Children.SelectMany(child => Below(child).Prepend(child));
}
