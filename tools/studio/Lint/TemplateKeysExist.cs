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

    public override IEnumerable<string> Faults(Content content) =>
        from template in content.AllTemplates.Values
        from node in Content.Nodes(template.Root)
        from kind in _kinds
        from key in Content.Settings(node, kind.Setting)
        where !kind.Exists(key)
        select $"{Content.Place(node)}  no {kind.Setting} {key}";
}
