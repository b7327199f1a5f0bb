/*
 * Shows the best item of a draw while the items are revealed. Begin clears the stage, then Offer
 * takes each item and keeps the best in _best. A new precious item goes through Celebrate, which
 * shows it large, and Rise, which moves it home and ends in Rest. While _celebration is alive,
 * other items only update _best, and Rest then shows the winner.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>The best item of a draw, above the magic circle. A precious one that is new first takes the whole screen.</summary>
public sealed class SummonSpotlight : UIParts
{
    private const float FindScale = 1.7f, FindSeconds = 0.9f, RiseSeconds = 0.3f;

    public RectTransform circle = null!, prize = null!, home = null!, findPlace = null!;
    public IconImage prizeIcon = null!;
    public Image prizeRays = null!, prizeGlow = null!, dimmer = null!, flash = null!;
    public Text prizeName = null!;
    public GameObject burst = null!, confetti = null!, findTitle = null!;

    private ItemConfig? _best;
    private Tween? _celebration;

    private bool IsCelebrating => _celebration is { IsAlive: true };

    public void Begin()
    {
        _best = null;
        _celebration?.Kill();
        // Needs _best cleared first: Rest then only removes the title and the dimming, and doesn't
        // bring back the last draw's prize.
        Rest();
        prize.GameObject.SetActive(false);
        Tween.KillAll(circle);
        circle.LocalScale = new Vector3(1.35f, 1.35f, 1);
        Tween.Scale(circle, 1, 0.5f).Ease(Ease.OutBack);
        Particles.Restart(burst);
    }

    /// <summary>Hears of every item as it is revealed.</summary>
    public void Offer(ItemConfig item, bool isNew)
    {
        // At equal grade a new item replaces the best and a known one doesn't, so of two new ones
        // the later wins.
        if (_best == null || item.Grade > _best.Grade || item.Grade == _best.Grade && isNew) _best = item;

        if (isNew && item.Grade >= CommonRewardList.PreciousGrade) Celebrate(item);
        else if (item == _best && !IsCelebrating) Rest();
    }

    private void Celebrate(ItemConfig item)
    {
        Show(item, PlaceOf(findPlace), FindScale);
        findTitle.SetActive(true);
        // A fade begun by an earlier Rise would otherwise go on and lighten the screen during this
        // find.
        Tween.KillAll(dimmer);
        dimmer.Color = dimmer.Color.WithAlpha(0.88f);
        flash.Color = prizeRays.Color.WithAlpha(0.6f);
        Tween.Alpha(flash, 0, RiseSeconds);
        confetti.SetActive(true);
        Particles.Restart(confetti);
        SoundMgr.Ins.PlayByAudioId(SoundId.NewHero);

        // A second find restarts the wait, so the first one's Rise can't cut it short.
        _celebration?.Kill();
        _celebration = Tween.After(FindSeconds, Rise).Link(this);
    }

    private void Rise()
    {
        findTitle.SetActive(false);
        Tween.Alpha(dimmer, 0, RiseSeconds);
        Tween.Scale(prize, 1, RiseSeconds);
        // The move takes the place of the finished delay, which keeps IsCelebrating true until the
        // prize is home.
        _celebration = Tween.Move(prize, PlaceOf(home), RiseSeconds).Ease(Ease.InOutSine).OnComplete(Rest);
    }

    private void Rest()
    {
        findTitle.SetActive(false);
        dimmer.Color = dimmer.Color.WithAlpha(0);
        if (_best != null) Show(_best, PlaceOf(home), 1);
    }

    private static Vector2 PlaceOf(Transform mark) => new(mark.LocalPosition.X, mark.LocalPosition.Y);

    private void Show(ItemConfig item, Vector2 at, float scale)
    {
        prize.GameObject.SetActive(true);
        Curtain.Cover(prize.GameObject);
        prizeIcon.Show(item.Icon);
        prizeName.Content = $"{GradeConfigTable.Ins.GetName(item.Grade)} {item.Name}";
        prizeRays.Color = prizeGlow.Color = Color.Parse(GradeConfigTable.Ins.GetColour(item.Grade));

        // Movements still running on the prize would override the position and scale set below.
        Tween.KillAll(prize);
        prize.LocalPosition = new Vector3(at, 0);
        // It pops in from 70% of its size: at FindScale 1.7 it starts at 1.19 and grows to 1.7.
        prize.LocalScale = new Vector3(scale * 0.7f, scale * 0.7f, 1);
        Tween.Scale(prize, scale, RiseSeconds).Ease(Ease.OutBack);
    }
}
