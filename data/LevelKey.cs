namespace Kestrune.Data;

/// <summary>The keys of ladders: the id of an item, a grade, a skill or a node, followed by three digits of level.</summary>
public static class LevelKey
{
    public const int Highest = Levels - 1;
    private const int Levels = 1000;

    public static int Of(int id, int level) => id * Levels + level;
    public static int IdOf(int key) => key / Levels;
    public static int LevelOf(int key) => key % Levels;
}
