/*
 * Creates each view to ask for its key and looks for that template's file, then checks the layer
 * named at the root of the view templates.
 */
namespace Kestrune.Studio;

/// <summary>Every view's template is there, and lies on a layer that there is.</summary>
internal sealed class ViewsHaveTemplates : Check
{
    public override IEnumerable<string> Faults(Content content)
    {
        foreach (Type view in Views.All)
            if (Views.New(view).GetResKey() is var key && !File.Exists(Templates.PathOf(key)))
                yield return $"{view.Name}  no template {key}";
        // A root without the setting passes; a name must match UILayer in case, too.
        foreach ((_, Template template) in content.ViewTemplates)
            if (template.Root.Extra.TryGetValue("layer", out string? layer) && !Enum.TryParse<UILayer>(layer, out _))
                yield return $"{Content.Place(template.Root)}  no layer is called {layer}";
    }
}
