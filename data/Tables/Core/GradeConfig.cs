using MessagePack;

namespace Kestrune.Data;

/// <summary>Qualities of items, from common upwards.</summary>
[MessagePackObject(true)]
public sealed class GradeConfig : IConfig
{
    public int TypeId;
    public string Name;        // begins with "<color=#RRGGBB>"
    public string FrameResc;   // sprite key of the item frame
    public string LetterResc;  // sprite key of the letter
    public string CompBg;      // sprite key of the companion background

    public int GetKey() => TypeId;
}

public sealed class GradeConfigTable : BaseConfigTable<GradeConfigTable, GradeConfig>
{
    public string GetName(int quality) => Find(quality)?.Name ?? "";

    /// <summary>"#RRGGBB", out of the tag that the name begins with.</summary>
    public string GetColour(int grade) => GetName(grade) is { Length: >= 14 } name ? name.Substring(7, 7) : "#FFFFFF";

    public string GetFrameResc(int grade) => Find(grade)?.FrameResc ?? "";
    public string GetDKImagePath(int quality) => GetFrameResc(quality);
    public string GetCompanionDKImagePath(int quality) => Find(quality)?.CompBg ?? "";
    public string GetLetterImagePath(int quality) => Find(quality)?.LetterResc ?? "";
}
