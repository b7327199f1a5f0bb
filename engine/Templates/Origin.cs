using System.Xml.Linq;

namespace Kestrune.Engine;

/// <summary>Where an element of a template was written. Its copies keep it, so that a fault can name file and line.</summary>
internal sealed record Origin(string File, int Line)
{
    public static Origin? Of(XElement element) => element.Annotation<Origin>();

    /// <summary>Lets one element count as written where another was.</summary>
    public static XElement Pass(XElement from, XElement to)
    {
        to.RemoveAnnotations<Origin>();
        if (Of(from) is { } origin) to.AddAnnotation(origin);
        return to;
    }

    public static TemplateException Fault(XElement at, string message) => new(Of(at)?.File ?? "?", Of(at)?.Line ?? 0, message);
}
