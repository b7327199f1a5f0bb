namespace Kestrune.Client;

/// <summary>What an effect or the stars of a hero add to an attribute, as the views picture and word it.</summary>
public sealed record HeroBonus(int Attr, long Value, string Icon, string Frame)
{
    public string Number => BonusText.Value(Attr, Value);
    public string Amount => $"+{Number}";
    public string Text => BonusText.Line(Attr, Value);

    /// <summary>For dark grounds.</summary>
    public string BrightText => BonusText.Bright(Attr, Value);

    public static HeroBonus Of(HeroOwnedConfig effect) =>
        new(effect.attr, effect.AttrVal, effect.icon, "UIAssets/Atlas/Hero[Item_xiaoguodk]");

    /// <summary>Without a star it is what the first will give.</summary>
    public static HeroBonus OfStars(int heroId, int stars) => new(
        HeroStarConfigTable.AttrId,
        HeroStarConfigTable.Ins.GetAttrValue(Math.Max(stars, 1), ItemConfigTable.Ins.GetQuality(heroId)),
        HeroListConfigTable.Ins.GetConfigItemById(heroId)?.PromotionIcon ?? "",
        "UIAssets/Atlas/Hero[Item_xiaoguodk2]");
}
