using MessagePack;

namespace Kestrune.Data;

/// <summary>Name, times and description of a skill, collected or passive.</summary>
[MessagePackObject(true)]
public sealed class SkillDetailConfig : IConfig
{
    public int TypeId;             // skill id; of a collected skill also its item id
    public string name;
    [RefersTo<GradeConfig>] public int Grade;
    public int CD;                 // 1/10000 s
    public int During;             // casting time, 1/10000 s
    public int skillBelongs;       // 0: cast from the skill bar, else always at work
    public string CN_Description;  // with places for the parameters of the level

    public int GetKey() => TypeId;
}

public sealed class SkillDetailConfigTable : BaseConfigTable<SkillDetailConfigTable, SkillDetailConfig>
{
    public string GetSkillName(int skillId) => Find(skillId)?.name ?? "";

    /// <summary>0 for an active skill, −1 for one that does not exist.</summary>
    public int GetSkillBelong(int id) => ContainKey(id) ? GetConfigItemById(id)!.skillBelongs : -1;
}
