namespace Kestrune.Server;

/// <summary>How far a player is with his hero diary. Its quests are in the <see cref="QuestLog"/>.</summary>
internal sealed class HeroDiary : IPart
{
    public static string Key => "HeroDiary";

    public int FirstDay;  // a game day
    public int Progress;
    public HashSet<int> Taken = [];  // milestones
    public bool IsOver;
}
