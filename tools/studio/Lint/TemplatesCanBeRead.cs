namespace Kestrune.Studio;

/// <summary>Every template is well formed and names only elements and settings that there are.</summary>
internal sealed class TemplatesCanBeRead : Check
{
    public override IEnumerable<string> Faults(Content content) => content.Unreadable.Concat(
        from template in content.AllTemplates.Values
        from name in template.Root.Extra.Keys
        where name != "layer"
        select $"{Content.Place(template.Root)}  nobody reads the setting {name}");
}
