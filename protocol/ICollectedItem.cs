namespace Kestrune.Protocol;

/// <summary>What the lists of equipment, companions and skills all say of an item.</summary>
public interface ICollectedItem
{
    int ItemConfigId { get; set; }

    /// <summary>Spare copies; an owned item may have none.</summary>
    int Count { get; set; }

    int Level { get; set; }
}

public sealed partial class EquipItem : ICollectedItem;

public sealed partial class CompanionItem : ICollectedItem;

public sealed partial class SkillItem : ICollectedItem;
