namespace Kestrune.Client;

/// <summary>How the views of one kind of collectible say no.</summary>
/// <param name="TooFew">Copies are missing for a merge; for equipment also for a level.</param>
/// <param name="BestOfLine">There is nothing left to merge it into.</param>
public sealed record Refusals(string NotOwned, string TooFew, string BestOfLine, string NothingToLevel)
{
    public static Refusals Weapons { get; } = new("未获得该武器", "武器数量不足", "已合成最高武器", "没有可升级的武器");
    public static Refusals Armor { get; } = new("未获得该防具", "防具数量不足", "已合成最高防具", "没有可升级的防具");
    public static Refusals Companions { get; } = new("未获得该伙伴", "材料不足", "已合成最高伙伴", "没有可升级的伙伴");
    public static Refusals Skills { get; } = new("未获得该技能", "技能数量不足", "已合成最高技能", "没有可升级的技能");
}
