namespace Kestrune.Studio;

/// <summary>Every picture and every figure that a template names is there.</summary>
internal sealed class TemplateKeysExist : Check
{
    private static readonly (string Setting, Func<string, bool> Exists)[] _kinds =
    [
        (nameof(Image.Picture), Content.HasPicture),
        (nameof(Image.GreyPicture), Content.HasPicture),
        (nameof(FigureImage.Figure), key => Cast.Library.Keys.Contains(key)),
    ];

    /// <summary>A widget's line may only show what the template that uses it has misspelt, so one such template is named, too.</summary>
    public override IEnumerable<string> Faults(Content content)
    {
        var faults = from template in content.AllTemplates.Values
                     from node in Content.Nodes(template.Root)
                     from kind in _kinds
                     from key in Content.Settings(node, kind.Setting)
                     where !kind.Exists(key)
                     select (Text: $"{Content.Place(node)}  no {kind.Setting} {key}", template.Key);
        return faults.DistinctBy(fault => fault.Text).Select(fault => $"{fault.Text} in {fault.Key}");
    }
}
