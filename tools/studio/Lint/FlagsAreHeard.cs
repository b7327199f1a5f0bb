namespace Kestrune.Studio;

/// <summary>
/// A button's flag is one that the code names, or its tap would do nothing. For a view, only the code around its class and
/// its components counts. A number at the end may be the code's to read, as in "Tab2".
/// </summary>
internal sealed class FlagsAreHeard : Check
{
    public override IEnumerable<string> Faults(Content content)
    {
        var code = new ClientCode();
        IEnumerable<string> inViews = content.ViewTemplates
            .SelectMany(it => Unheard(it.Template, [.. code.Around(Classes(it.View, it.Template))]));
        // A widget's flag is only a default, judged where the widget is used; a sample has no code.
        IEnumerable<string> elsewhere = content.AllTemplates.Values
            .Where(template => template.Key.Split('/')[0] is not ("Widgets" or "Samples"))
            .SelectMany(template => Unheard(template, [.. code.All]));
        return inViews.Concat(elsewhere);
    }

    private static IEnumerable<Type> Classes(Type view, Template template)
    {
        for (Type? type = view; type != null; type = type.BaseType) yield return type;
        foreach (var component in Content.Nodes(template.Root).SelectMany(node => node.Components)) yield return component.Component;
    }

    private static IEnumerable<string> Unheard(Template template, string[] files) =>
        from node in Content.Nodes(template.Root)
        from flag in Content.Settings(node, nameof(FlagButton.Flag))
        let stem = flag.TrimEnd("0123456789".ToCharArray())
        let mentions = new[] { $"\"{flag}\"", $"\"{stem}\"", $"\"{stem}{{", $"nameof({flag})", $"{node.Name}.onClick" }
        where stem.Length > 0 && !files.Any(file => mentions.Any(file.Contains))
        select $"{Content.Place(node)}  no code of {template.Key} names the flag {flag}";
}
