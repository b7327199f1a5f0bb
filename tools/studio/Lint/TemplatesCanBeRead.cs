namespace Kestrune.Studio;

/// <summary>Every template is well formed and names only elements and settings that there are.</summary>
internal sealed class TemplatesCanBeRead : Check
{
    public override IEnumerable<string> Faults(Content content) => content.Unreadable;
}
