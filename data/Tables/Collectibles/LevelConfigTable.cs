namespace Kestrune.Data;

/// <summary>Ladders whose keys are a grade or an item, followed by three digits of level.</summary>
public abstract class LevelConfigTable<TTable, TConfig> : BaseConfigTable<TTable, TConfig>
    where TTable : LevelConfigTable<TTable, TConfig>, new()
    where TConfig : class, IConfig
{
    public int GetConfigKey(int ladder, int level) => LevelKey.Of(ladder, level);

    /// <summary>Level 0 reads as 1, and one that the ladder no longer has as its last. A miss is logged.</summary>
    public TConfig? GetConfig(int ladder, int level)
    {
        int reached = Math.Clamp(level, 1, LevelKey.Highest);
        while (reached > 1 && !ContainKey(GetConfigKey(ladder, reached))) reached--;
        return GetConfigItemById(GetConfigKey(ladder, reached));
    }

    public bool IsMaxLevel(int ladder, int level) => !ContainKey(GetConfigKey(ladder, level + 1));
}
