namespace Kestrune.Client;

/// <summary>One size on the bar of a raid's team, with a gift where that size gives something.</summary>
public sealed class JijieHeroCountItem : UIParts
{
    public GameObject greenBg = null!;
    public Text sizeText = null!;
    public FlagButton btnReward = null!;

    /// <param name="hasBattle">The team is at least this large.</param>
    public void Show(HeroRaidBuffConfig buffConfig, bool hasBattle)
    {
        greenBg.SetActive(hasBattle);
        sizeText.Content = $"{buffConfig.TypeId}";
        btnReward.GameObject.SetActive(buffConfig.HasBuff == 1);
    }
}
