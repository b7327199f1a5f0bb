namespace Kestrune.Studio;

/// <summary>Pictures and figures as their sources have them now, whatever was built.</summary>
internal static class Drawings
{
    public static PictureLibrary Pictures { get; } = new(Path.Combine(ContentFolder.Sources, "pictures"));

    public static FigureLibrary Figures => field ??= new FigureLibrary(Path.Combine(ContentFolder.Sources, "figures"), Pictures);
}
