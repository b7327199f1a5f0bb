namespace Kestrune.Data;

/// <summary>The lists that quests belong to: the <c>sourceType</c> of their messages.</summary>
public static class QuestSource
{
    public const int Main = 1, Daily = 2, HeroDiary = 3, StarMine = 4, Pass = 5;

    /// <summary>In place of a quest's id: all that can be taken. Only the hero diary knows it.</summary>
    public const int AllQuests = -1;
}
