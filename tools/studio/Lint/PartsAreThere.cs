/*
 * Builds every template as objects, adds to each view's root the binding type named by that view's
 * base class, then collects the UIParts from all those trees, inactive ones too, and reports what
 * their Fill returns.
 */
namespace Kestrune.Studio;

/// <summary>Every binding finds its parts: a view's, and those of the rows and cells in any template.</summary>
internal sealed class PartsAreThere : Check
{
    public override IEnumerable<string> Faults(Content content)
    {
        Dictionary<string, GameObject> made = content.AllTemplates.ToDictionary(it => it.Key, it => content.Make(it.Value));
        foreach ((Type view, Template template) in content.ViewTemplates)
            if (BindingOf(view) is { } binding) made[template.Key].AddComponent(binding);
        return made.Values.SelectMany(root => root.GetComponentsInChildren<UIParts>(includeInactive: true))
            .SelectMany(parts => parts.Fill());
    }

    private static Type? BindingOf(Type? view)
    {
        // Climbs the base classes, so a view that derives from BaseUI<X> only through another
        // class still yields X.
        for (; view != null; view = view.BaseType)
            if (view.IsGenericType && view.GetGenericTypeDefinition() == typeof(BaseUI<>)) return view.GetGenericArguments()[0];
        return null;
    }
}
