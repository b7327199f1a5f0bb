using MessagePack;

namespace Kestrune.Data;

/// <summary>Qualities of items, from common upwards.</summary>
[MessagePackObject(true)]
public sealed class GradeConfig : IConfig
{
    public int TypeId;
    public string Name;
    public string FrameResc;   // sprite key of the item frame
    public string LetterResc;  // sprite key of the letter
    public string CompBg;      // sprite key of the companion background

    public int GetKey() => TypeId;
}

public sealed class GradeConfigTable : BaseConfigTable<GradeConfigTable, GradeConfig>
{
    public string GetName(int quality) => _configDic.GetValueOrDefault(quality)?.Name ?? "";
    public string GetFrameResc(int grade) => _configDic.GetValueOrDefault(grade)?.FrameResc ?? "";
    public string GetDKImagePath(int quality) => GetFrameResc(quality);
    public string GetCompanionDKImagePath(int quality) => _configDic.GetValueOrDefault(quality)?.CompBg ?? "";
    public string GetLetterImagePath(int quality) => _configDic.GetValueOrDefault(quality)?.LetterResc ?? "";
}
