namespace Kestrune.Data;

/// <summary>Which skill a treasure or supply gives at a level. All answers are 0 for a level without a row.</summary>
public interface IKeepsakeLevelTable
{
    /// <summary>The key of a <see cref="SkillLevelConfig"/>.</summary>
    int GetSkillLevelId(int id, int level);

    int GetSkillId(int id, int level);
    int GetSkillLevel(int id, int level);
}

/// <summary>Rows whose key, like the skill that they name, is an id and three digits of level.</summary>
public abstract class KeepsakeLevelTable<TTable, TConfig>(Func<TConfig, int> skillOf)
    : BaseConfigTable<TTable, TConfig>, IKeepsakeLevelTable
    where TTable : KeepsakeLevelTable<TTable, TConfig>, new()
    where TConfig : class, IConfig
{
    public TConfig? GetLevelConfig(int id, int level) => Find(LevelKey.Of(id, level));
    public int GetSkillLevelId(int id, int level) => GetLevelConfig(id, level) is { } row ? skillOf(row) : 0;
    public int GetSkillId(int id, int level) => LevelKey.IdOf(GetSkillLevelId(id, level));
    public int GetSkillLevel(int id, int level) => LevelKey.LevelOf(GetSkillLevelId(id, level));
}
