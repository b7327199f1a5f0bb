using MessagePack;

namespace Kestrune.Data;

/// <summary>What several equal skills become.</summary>
[MessagePackObject(true)]
public sealed class SkillCombineConfig : ICombineConfig
{
    [RefersTo<SkillDetailConfig>] public int TypeId;  // skill
    [RefersTo<SkillDetailConfig>] public int NextID;  // the next better one, 0 for the best
    public int Cost;  // skills used up

    public int GetKey() => TypeId;
    public (int NextId, int Cost) GetMerge() => (NextID, Cost);
}

public sealed class SkillCombineConfigTable : BaseConfigTable<SkillCombineConfigTable, SkillCombineConfig>;
