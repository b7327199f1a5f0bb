using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Everyone who can appear in the game. Each figure is also a template of its own key.</summary>
public static class Cast
{
    /// <summary>The child of a figure's template that lies on the ground.</summary>
    public const string ShadowName = "Shadow";

    /// <summary>Size of the picture of a shadow for a body one world unit wide.</summary>
    private const float ShadowWidth = 0.95f;
    private const int ShadowOrder = -10;

    private const string InViews = "@view";

    public static FigureLibrary Library => Sprites.Library.Figures;

    /// <summary>The key of the template that shows a figure in a view; any other key stays as it is.</summary>
    public static string KeyInViews(string key) => Library.Keys.Contains(key) ? key + InViews : key;

    /// <summary>The template that shows a figure and smooths its steps; none when the cast has no such key.</summary>
    internal static Template? FindTemplate(string key)
    {
        if (key.EndsWith(InViews)) return ViewTemplate(key[..^InViews.Length]);
        if (!Library.Keys.Contains(key)) return null;
        var root = new TemplateNode { Name = key[(key.LastIndexOf('/') + 1)..], IsRect = false, File = "figures", Line = 0 };
        Figure figure = Library.Find(key)!;
        if (figure.CastsShadow) root.Children.Add(ShadowOf(figure));
        else root.Components.Add((typeof(Trail), TrailOf(figure)));
        root.Components.Add((typeof(FigureRenderer), [(nameof(FigureRenderer.Figure), key)]));
        root.Components.Add((typeof(Glide), []));
        return new Template(key, root);
    }

    private static Template ViewTemplate(string key)
    {
        RectPlace.TryFind("fill", out RectPlace all);
        var root = new TemplateNode { Name = key[(key.LastIndexOf('/') + 1)..], IsRect = true, File = "figures", Line = 0, Place = all };
        root.Components.Add((typeof(FigureImage), [(nameof(FigureImage.Figure), key)]));
        return new Template(key + InViews, root);
    }

    /// <summary>On the ground below the body, and below everybody's feet.</summary>
    private static TemplateNode ShadowOf(Figure figure)
    {
        FigureInfo body = figure.Info;
        var shadow = new TemplateNode
        {
            Name = ShadowName,
            IsRect = false,
            File = "figures",
            Line = 0,
            Position = new Vector3(body.BoxCorner.X + body.BoxSize.X / 2, 0, 0),
            Scale = new Vector3(new Vector2(body.BoxSize.X * ShadowWidth), 1),
        };
        shadow.Components.Add((typeof(SpriteRenderer),
            [(nameof(SpriteRenderer.Picture), "Effect/shadow"), (nameof(SpriteRenderer.Order), ShadowOrder)]));
        return shadow;
    }

    private static List<(string, object?)> TrailOf(Figure figure) =>
        [(nameof(Trail.Width), 0.18f), (nameof(Trail.Life), 0.2f), (nameof(Trail.Color), figure.TrailColour)];
}
