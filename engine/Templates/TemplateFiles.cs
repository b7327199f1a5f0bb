using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;

namespace Kestrune.Engine;

/// <summary>Templates and styles as they are written. Each file is read once and shared: nobody may change its elements.</summary>
internal static class TemplateFiles
{
    private static readonly ConcurrentDictionary<string, XElement> _roots = [];
    private static Dictionary<string, XElement>? _styles;

    public static bool Exists(string key) => File.Exists(Templates.PathOf(key));

    /// <param name="asker">The element that is to blame when there is no such file.</param>
    public static XElement Load(string key, XElement? asker = null)
    {
        if (_roots.TryGetValue(key, out XElement? root)) return root;
        // Read as text, because an XML reader takes a path for an address: it would look for the folder "旅行%20a" under "旅行 a".
        if (Exists(key)) return _roots[key] = Parse(File.ReadAllText(Templates.PathOf(key)), key);
        throw asker == null ? new TemplateException(key + ".xml", 0, "no such template") : Origin.Fault(asker, $"no template {key}");
    }

    public static XElement Parse(string text, string key)
    {
        string file = key + ".xml";
        XElement root;
        try { root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!; }
        catch (XmlException e) { throw new TemplateException(file, e.LineNumber, e.Message); }
        foreach (XElement it in root.DescendantsAndSelf()) it.AddAnnotation(new Origin(file, ((IXmlLineInfo)it).LineNumber));
        return root;
    }

    public static XElement? FindStyle(string name) => (_styles ??= ReadStyles()).GetValueOrDefault(name);

    public static void Forget()
    {
        _roots.Clear();
        _styles = null;
    }

    private static Dictionary<string, XElement> ReadStyles()
    {
        string path = Templates.PathOf("styles");
        return File.Exists(path) ? XDocument.Parse(File.ReadAllText(path)).Root!.Elements().ToDictionary(style => style.Name.LocalName) : [];
    }
}
