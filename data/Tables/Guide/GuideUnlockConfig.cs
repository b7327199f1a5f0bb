using MessagePack;

namespace Kestrune.Data;

/// <summary>What starts a group of tutorial steps.</summary>
[MessagePackObject(true)]
public sealed class GuideUnlockConfig : IConfig
{
    public int TypeId;     // group
    public string Unlock;  // "type_value" or "type_value:count"

    public int GetKey() => TypeId;

    public GuideUnlock Parse()
    {
        int[] numbers = [.. Unlock.Split('_', ':').Select(int.Parse)];
        return new GuideUnlock(TypeId, (GuideCondition)numbers[0], numbers[1], numbers.ElementAtOrDefault(2));
    }
}

public sealed record GuideUnlock(int GuideId, GuideCondition Condition, int CompleteValue, int CompleteCount);

/// <summary>Any other number never holds: such a group is asked for by its feature.</summary>
public enum GuideCondition { Always = 0, ModuleOpen = 1, ItemCount = 2, GroupFinished = 3, HeroLevel = 6, MainQuest = 7 }

public sealed class GuideUnlockConfigTable : BaseConfigTable<GuideUnlockConfigTable, GuideUnlockConfig>
{
    public const int StartGuideId = 99, DefeatGuideId = 101;
}
