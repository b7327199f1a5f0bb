using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Kestrune.Engine;

/// <summary>
/// What the user of a template wrote on its element. The values take the place of <c>{name}</c> and <c>{name|otherwise}</c>;
/// a part with <c>if="{name}"</c> exists only where that parameter is given.
/// </summary>
internal sealed partial class TemplateArguments(XElement user)
{
    private readonly Dictionary<string, string> _given = user.Attributes()
        .Where(attribute => attribute.Name != "base" && attribute.Name != "slot")
        .ToDictionary(attribute => attribute.Name.LocalName, attribute => attribute.Value);
    private readonly HashSet<string> _used = [];

    /// <summary>Those that no parameter has asked for so far.</summary>
    public IEnumerable<KeyValuePair<string, string>> Unused => _given.Where(argument => !_used.Contains(argument.Key));

    /// <summary>A copy with the parameters filled in; a setting whose parameter stays open is left out.</summary>
    public XElement Fill(XElement written)
    {
        XElement copy = Origin.Pass(written, new XElement(written.Name));
        foreach (XAttribute attribute in written.Attributes()) copy.SetAttributeValue(attribute.Name, Fill(attribute.Value));
        foreach (XElement child in written.Elements())
        {
            XElement part = Fill(child);
            if (child.Attribute("if") != null && (string?)part.Attribute("if") is null or "" or "false") continue;
            part.SetAttributeValue("if", null);
            copy.Add(part);
        }
        return copy;
    }

    private string? Fill(string setting)
    {
        bool isOpen = false;
        string filled = Parameter().Replace(setting, match =>
        {
            string name = match.Groups["name"].Value;
            _used.Add(name);
            if (_given.TryGetValue(name, out string? value)) return value;
            isOpen |= !match.Groups["otherwise"].Success;
            return match.Groups["otherwise"].Value;
        });
        return isOpen ? null : filled;
    }

    [GeneratedRegex(@"\{(?<name>\w+)(\|(?<otherwise>[^}]*))?\}")]
    private static partial Regex Parameter();
}
