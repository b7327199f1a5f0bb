using MessagePack;

namespace Kestrune.Data;

/// <summary>How hard and how fast a companion attacks.</summary>
[MessagePackObject(true)]
public sealed class CompanionEquippedConfig : IConfig
{
    [RefersTo<ItemConfig>(DropDigits = 3)] public int TypeId;  // companion and three digits of level
    public int AtkFactor;  // part of the hero's attack, per 10000
    public int atkSpeed;   // attacks a second, times 10000

    public int GetKey() => TypeId;
}

public sealed class CompanionEquippedConfigTable : BaseConfigTable<CompanionEquippedConfigTable, CompanionEquippedConfig>
{
    public static int GetConfigKey(int itemId, int level) => LevelKey.Of(itemId, level);

    /// <summary>Unlike the other ladders it does not read level 0 as 1.</summary>
    public CompanionEquippedConfig? GetConfig(int itemId, int level) => GetConfigItemById(GetConfigKey(itemId, level));
}
