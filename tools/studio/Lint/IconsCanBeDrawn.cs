namespace Kestrune.Studio;

/// <summary>Every line of an icon list names shapes, figures and colours that are there.</summary>
internal sealed class IconsCanBeDrawn : Check
{
    public override IEnumerable<string> Faults(Content content) =>
        Sprites.Library.IconKeys.Select(Content.FaultOfPicture).OfType<string>();
}
