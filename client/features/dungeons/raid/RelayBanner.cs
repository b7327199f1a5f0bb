namespace Kestrune.Client;

/// <summary>Names the hero who takes over in a raid. It slides in over the fight and out again, in real time.</summary>
public sealed class RelayBanner : UIParts
{
    private const float SlideSeconds = 0.25f, StaySeconds = 1.4f;

    public IconImage relayIcon = null!;
    public Text relayName = null!, relayLeft = null!;

    /// <param name="team">Those who still stand; the first fights now.</param>
    public void Play(List<int> team)
    {
        GameObject.SetActive(true);
        HeroListConfig hero = HeroListConfigTable.Ins.GetConfigItemById(team[0])!;
        relayIcon.SetIconKey(hero.HeroImage);
        relayName.Content = $"{hero.HeroName} 接力！";
        relayLeft.Content = team.Count > 1 ? $"还有{team.Count - 1}位英雄待命" : "最后一位英雄";

        Tween.KillAll(this);
        Rect.AnchoredPosition = Rect.AnchoredPosition with { X = 0 };
        float shown = Rect.LocalPosition.X, hidden = shown - Rect.Width;
        Rect.LocalPosition = Rect.LocalPosition with { X = hidden };
        Tween.Sequence()
            .Append(Tween.MoveX(Rect, shown, SlideSeconds).Ease(Ease.OutBack))
            .Insert(SlideSeconds + StaySeconds, Tween.MoveX(Rect, hidden, SlideSeconds).Ease(Ease.InSine))
            .Unscaled().Link(this).OnComplete(() => GameObject.SetActive(false));
    }
}
