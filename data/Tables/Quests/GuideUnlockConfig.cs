using MessagePack;

namespace Kestrune.Data;

/// <summary>What starts a group of tutorial steps.</summary>
[MessagePackObject(true)]
public sealed class GuideUnlockConfig : IConfig
{
    public int TypeId;     // group
    public string Unlock;  // "type_value" or "type_value:count"

    public int GetKey() => TypeId;
}

public sealed class GuideUnlockConfigTable : BaseConfigTable<GuideUnlockConfigTable, GuideUnlockConfig>;
