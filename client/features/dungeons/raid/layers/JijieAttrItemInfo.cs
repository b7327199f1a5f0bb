namespace Kestrune.Client;

/// <summary>What one line of a raid's gains says.</summary>
/// <param name="attrValue">Per 10000.</param>
/// <param name="isNew">It is the latest of the run.</param>
public sealed record JijieAttrItemInfo(int attrId, int attrValue, bool isNew)
{
    public string Icon => attrId switch
    {
        Raid.QualityUp => "UIAssets/Atlas/Main[main_ico_necklace]",
        AttrId.AtkPercent => AttrUtil.AttrIcon(AttrId.Attack),
        AttrId.HpPercent => AttrUtil.AttrIcon(AttrId.Hp),
        _ => AttrUtil.AttrIcon(attrId),
    };

    public string Name => AttrUtil.AttrName(attrId);
    public string Amount => ExactBonus.Percent(attrValue);

    public string GetShowString() => Name + Amount;

    /// <summary>The lines of the gains of one type, in the order in which they came.</summary>
    public static List<JijieAttrItemInfo> Of(List<AttrRewardInfo> gains, int type, bool marksLatest) =>
        [.. from gain in gains.Index()
            where gain.Item.AttrType == type
            select new JijieAttrItemInfo(gain.Item.AttrKey, gain.Item.AttrVal, marksLatest && gain.Index == gains.Count - 1)];
}
