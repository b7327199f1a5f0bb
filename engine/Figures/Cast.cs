namespace Kestrune.Engine;

/// <summary>Everyone who can appear in the game. Each figure is also a template of its own key.</summary>
public static class Cast
{
    public static FigureLibrary Library => Sprites.Library.Figures;

    /// <summary>The template that shows a figure and smooths its steps; none when the cast has no such key.</summary>
    internal static Template? FindTemplate(string key)
    {
        if (!Library.Keys.Contains(key)) return null;
        var root = new TemplateNode { Name = key[(key.LastIndexOf('/') + 1)..], IsRect = false, File = "figures", Line = 0 };
        root.Components.Add((typeof(FigureRenderer), [(nameof(FigureRenderer.Figure), key)]));
        root.Components.Add((typeof(Glide), []));
        return new Template(key, root);
    }
}
