namespace Kestrune.Data;

/// <summary>Pictures of figures that have no drawing of their own: the figure, standing still.</summary>
public static class Portraits
{
    /// <param name="template">Key of the figure's template.</param>
    public static string Of(string template) => $"Portrait[{template[(template.LastIndexOf('/') + 1)..]}]";
}
