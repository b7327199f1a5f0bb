using MessagePack;

namespace Kestrune.Data;

/// <summary>Sounds and music, by the audio id that code and other rows name.</summary>
[MessagePackObject(true)]
public sealed class AudioConfig : IConfig
{
    public int TypeId;
    public string AudioPath;  // asset key of the clip
    public int IsLoop;  // nothing reads it
    public int Ratio;  // nothing reads it
    public int AudioType;     // 1 music, 2 effect

    public int GetKey() => TypeId;
}

public sealed class AudioConfigTable : BaseConfigTable<AudioConfigTable, AudioConfig>;
