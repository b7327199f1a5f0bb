namespace Kestrune.Data;

/// <summary>The <c>state</c> of a quest in its messages.</summary>
public static class QuestState
{
    public const int Running = 1, Claimable = 2, Taken = 3;
}
