using System.Xml.Linq;

namespace Kestrune.Engine;

/// <summary>
/// Resolves what builds on other templates, until only plain elements are left. A template may name another as its
/// <c>base</c>, and every file in Widgets/ is an element of its own name. Whoever uses a template fills its parameters,
/// overrides settings of its root, puts children into its slot and changes named parts with &lt;Set name="..."&gt;.
/// </summary>
internal static class TemplateExpander
{
    private const int DeepestNesting = 20;
    private const string Set = "Set", Slot = "slot";

    public static XElement Expand(XElement written, int depth = 0)
    {
        if (depth > DeepestNesting) throw Origin.Fault(written, "templates build on each other in a circle");
        if (BaseOf(written) is { } key) return BuildOn(key, written, depth + 1);

        XElement plain = Origin.Pass(written, new XElement(written.Name, written.Attributes()));
        foreach (XElement child in written.Elements()) plain.Add(Expand(child, depth + 1));
        return plain;
    }

    /// <summary>The key of the template that an element builds on; none for a plain one.</summary>
    private static string? BaseOf(XElement written)
    {
        if (written.Attribute("base") is { } named) return named.Value;
        string name = written.Name.LocalName;
        if (name == Set || ElementNames.IsKnown(name)) return null;
        string widget = $"{Templates.WidgetFolder}/{name}";
        return TemplateFiles.Exists(widget) ? widget : throw Origin.Fault(written, $"no component and no widget is called {name}");
    }

    private static XElement BuildOn(string key, XElement written, int depth)
    {
        var arguments = new TemplateArguments(written);
        XElement made = Expand(arguments.Fill(TemplateFiles.Load(key, written)), depth);
        foreach ((string name, string value) in arguments.Unused) made.SetAttributeValue(name, value);

        XElement slot = made.DescendantsAndSelf().FirstOrDefault(IsSlot) ?? made;
        foreach (XElement child in written.Elements())
        {
            if (child.Name.LocalName == Set) ChangePart(made, child, key, depth);
            else slot.Add(Expand(child, depth));
        }
        slot.SetAttributeValue(Slot, LeavesSlotOpen(written) ? "true" : null);
        // The outermost element says where errors and names come from.
        return Origin.Pass(written, made);
    }

    private static void ChangePart(XElement made, XElement change, string key, int depth)
    {
        string name = (string?)change.Attribute("name") ?? throw Origin.Fault(change, "Set needs the name of a part");
        XElement part = made.Descendants().FirstOrDefault(it => (string?)it.Attribute("name") == name)
            ?? throw Origin.Fault(change, $"{key} has no part {name}");
        foreach (XAttribute attribute in change.Attributes()) part.SetAttributeValue(attribute.Name, attribute.Value);
        foreach (XElement child in change.Elements()) part.Add(Expand(child, depth));
    }

    /// <summary>
    /// A widget's slot is closed to those further out, unless its user lets them in. That of a base stays open until a
    /// slot further in takes its place.
    /// </summary>
    private static bool LeavesSlotOpen(XElement user) => IsSlot(user) || user.Attribute("base") != null && !user.Descendants().Any(IsSlot);

    private static bool IsSlot(XElement it) => it.Attribute(Slot) != null;
}
