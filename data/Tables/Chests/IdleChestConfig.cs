using MessagePack;

namespace Kestrune.Data;

/// <summary>What a stage yields while the player is away.</summary>
[MessagePackObject(true)]
public sealed class IdleChestConfig : IConfig
{
    public int TypeId;
    [RefersTo<MainStageConfig>(AddDigits = "01")] public int StageId;
    public string Gold;
    public string? Trait;
    public string? DropItem;

    public int GetKey() => TypeId;
}

public sealed class IdleChestConfigTable : BaseConfigTable<IdleChestConfigTable, IdleChestConfig>;
