namespace Kestrune.Client;

/// <summary>One line of what a raid has gained.</summary>
public sealed class JijieAttrItem : UIParts
{
    public IconImage attrIcon = null!;
    public Text attrText = null!;
    public GameObject newRoot = null!;

    /// <summary>For the views' samples.</summary>
    public static List<AttrRewardInfo> Samples =>
    [
        new(Raid.ForHero, AttrId.AtkPercent, 2000), new(Raid.ForNecklace, AttrId.SkillCdPercent, 150),
        new(Raid.ForHero, AttrId.CritDmgPercent, 4000), new(Raid.ForNecklace, AttrId.HpPercent, 1000),
        new(Raid.ForNecklace, Raid.QualityUp, 1),
    ];

    public static string AmountOf(AttrRewardInfo gain) => ExactBonus.Percent(gain.AttrVal);

    public static string IconOf(AttrRewardInfo gain) => gain.AttrKey switch
    {
        Raid.QualityUp => "UIAssets/Atlas/Main[main_ico_necklace]",
        AttrId.AtkPercent => AttrUtil.AttrIcon(AttrId.Attack),
        AttrId.HpPercent => AttrUtil.AttrIcon(AttrId.Hp),
        _ => AttrUtil.AttrIcon(gain.AttrKey),
    };

    /// <summary>Shows a line for each gain of a type, this one first, and answers how many. A risen grade is never a line.</summary>
    /// <param name="latest">This one is marked as new.</param>
    public int ShowAttrList(List<AttrRewardInfo> gains, int type, AttrRewardInfo? latest)
    {
        List<AttrRewardInfo> lines = gains.FindAll(gain => gain.AttrType == type && gain.AttrKey != Raid.QualityUp);
        // By reference: an earlier layer may have given the very same.
        this.ShowRows(lines, (line, gain) => line.ShowAttr(gain, isNew: ReferenceEquals(gain, latest)));
        return lines.Count;
    }

    private void ShowAttr(AttrRewardInfo gain, bool isNew)
    {
        attrIcon.SetIconKey(IconOf(gain));
        attrText.Content = GetShowString(gain);
        newRoot.SetActive(isNew);
    }

    private static string GetShowString(AttrRewardInfo gain) => AttrUtil.AttrName(gain.AttrKey) + AmountOf(gain);
}
