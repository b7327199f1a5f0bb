using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;

namespace Kestrune.Client;

/// <summary>
/// A description with underlined links: <c>&lt;skill=70009&gt;words&lt;/skill&gt;</c> for a skill,
/// <c>&lt;partner=3&gt;words&lt;/partner&gt;</c> for the companions of some kinds. A tap on one raises DESC_ONCLICK.
/// </summary>
public sealed partial class HyperlinkText : Text, IPointerClick
{
    /// <summary>The kinds of link, as DESC_ONCLICK tells them.</summary>
    public const int SkillLink = 0, PartnerLink = 1;

    private const float LineHeight = 4, Overhang = 4;
    private static readonly Color LinkColor = Color.Parse("#15c2f6");

    private readonly List<HyperlinkInfo> m_HrefInfos = [];

    /// <summary>A link: its id, and its glyphs from the first up to the one after the last.</summary>
    public sealed record HyperlinkInfo(string name, int typeId, int startIndex, int endIndex);

    public HyperlinkText() => RaycastTarget = true;

    /// <summary>Hears the id of a tapped link before everybody else.</summary>
    public Action<string>? onHyperlinkClick { get; set; }

    public IReadOnlyList<HyperlinkInfo> Links => m_HrefInfos;

    /// <summary>The words alone, for a place where no link can be followed.</summary>
    public static string WithoutLinks(string text) => Link().Replace(text, "${words}");

    protected override string ToShown(string content) => GetSkillAndPartnerOutputText(content);

    /// <summary>The text as it is drawn; its links become <see cref="Links"/>.</summary>
    public string GetSkillAndPartnerOutputText(string raw) => GetOutputText(raw, only: null);

    /// <summary>The same for one kind of link; the tags of the other stay in the text.</summary>
    public string GetSkillOutputText(string raw) => GetOutputText(raw, SkillLink);
    public string GetPartnerOutputText(string raw) => GetOutputText(raw, PartnerLink);

    private string GetOutputText(string content, int? only)
    {
        m_HrefInfos.Clear();
        var shown = new StringBuilder();
        int read = 0;
        foreach (Match link in Link().Matches(content))
        {
            int kind = link.Groups["kind"].Value == "skill" ? SkillLink : PartnerLink;
            if (kind != (only ?? kind)) continue;
            int start = CountGlyphs(shown.Append(content, read, link.Index - read));
            int end = CountGlyphs(shown.Append(link.Groups["words"].Value));
            m_HrefInfos.Add(new HyperlinkInfo(link.Groups["id"].Value, kind, start, end));
            read = link.Index + link.Length;
        }
        return shown.Append(content, read, content.Length - read).ToString();
    }

    /// <summary>Tags and line breaks make none.</summary>
    private int CountGlyphs(StringBuilder text)
    {
        var probe = new TextLayout();
        probe.Set(text.ToString(), new TextStyle(FontSize, Color, Bold), Rich, float.PositiveInfinity);
        return probe.Glyphs.Count;
    }

    /// <summary>Where a link stands in the text's own plane: a box for each of its lines.</summary>
    public IEnumerable<Box> BoxesOf(HyperlinkInfo link)
    {
        for (int glyph = link.startIndex; glyph < link.endIndex;) yield return NextLine(link, ref glyph);
    }

    /// <summary>The box from this glyph to the end of its line or of the link; the glyph moves behind it.</summary>
    private Box NextLine(HyperlinkInfo link, ref int glyph)
    {
        IReadOnlyList<PlacedGlyph> glyphs = Layout.Glyphs;
        PlacedGlyph first = glyphs[glyph];
        while (glyph < link.endIndex && glyphs[glyph].Line == first.Line) glyph++;
        Box from = BoxOf(first);
        return new Box(from.X, from.Y, BoxOf(glyphs[glyph - 1]).Right - from.X, from.Height);
    }

    protected override void Draw(DrawList list, float alpha)
    {
        base.Draw(list, alpha);
        Color colour = LinkColor.WithAlpha(Color.A / 255f * alpha);
        foreach (HyperlinkInfo link in m_HrefInfos)
            for (int glyph = link.startIndex; glyph < link.endIndex;) MeshUnderLine(list, NextLine(link, ref glyph), colour);
    }

    private void MeshUnderLine(DrawList list, Box words, Color colour)
    {
        var line = new Box(words.X - Overhang, words.Y - 1, words.Width + 2 * Overhang, LineHeight);
        list.Quad(Rect.WorldMatrix, line, Textures.White, colour, Look);
    }

    public void OnPointerClick(PointerEvent e)
    {
        Vector2 point = Rect.InverseTransformPoint(e.Position);
        if (m_HrefInfos.Find(link => BoxesOf(link).Any(box => box.Contains(point))) is not { } tapped) return;
        onHyperlinkClick?.Invoke(tapped.name);
        if (int.TryParse(tapped.name, CultureInfo.InvariantCulture, out int id))
            EventDispatcher.TriggerEvent(EventID.DESC_ONCLICK, Rect, tapped.typeId, id);
    }

    [GeneratedRegex(@"<(?<kind>skill|partner)=(?<id>[^>\s]+)>(?<words>.*?)</\k<kind>>", RegexOptions.Singleline)]
    private static partial Regex Link();
}
