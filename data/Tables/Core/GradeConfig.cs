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

public sealed class GradeConfigTable : BaseConfigTable<GradeConfigTable, GradeConfig>;
