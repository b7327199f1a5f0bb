/*
 * Goes through the nodes of all templates and reports each Picture key that Content.HasPicture
 * denies, once for every node that names it.
 */
namespace Kestrune.Studio;

/// <summary>Every picture that a template names is there.</summary>
internal sealed class TemplatePicturesExist : Check
{
    public override IEnumerable<string> Faults(Content content) =>
        from template in content.AllTemplates.Values
        from node in Content.Nodes(template.Root)
        from key in Content.Settings(node, nameof(Image.Picture))
        where !Content.HasPicture(key)
        select $"{Content.Place(node)}  no picture {key}";
}
