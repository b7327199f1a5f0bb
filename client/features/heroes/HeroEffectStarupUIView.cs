/*
 * Plays the ceremony that HeroStarupUIView opens after a hero has gained a star. Open fills in
 * figure, name, star number and bonus, then builds a single Sequence to which three methods add
 * steps at absolute times. GatherLight animates Node1, Return swaps it for Node2, and ShowStars
 * drops the stars in from the moment Node2's blocks are presented. Because the times are constants
 * built on one another, moving an early one shifts what follows.
 */
namespace Kestrune.Client;

public sealed class HeroEffectStarupUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!, Node1 = null!, iconNode1 = null!, glowEffectNode1 = null!;
    public RectTransform Node2 = null!, effectNode2 = null!, glowEffectNode2 = null!;
    public RectTransform iconNode2 = null!, namebgNode2 = null!, xiaoguoNode2 = null!, sureNode2 = null!;
    public Image lightEffectNode1 = null!;
    public Image[] StarImages2 = null!;
    public FigureImage HeroIcon1 = null!, HeroIcon2 = null!;
    public IconImage EffectQuality2 = null!, EffectIcon2 = null!;
    public Text NameTxt2 = null!, StarTxt2 = null!, PropertyValue2 = null!;
    public AnimatedButton SureBtn2 = null!;
    public Button Hurry = null!;
}

/// <summary>The ceremony of a new star: light gathers round the hero, and he returns with his stars and their bonus.</summary>
public sealed class HeroEffectStarupUIView : BaseUI<HeroEffectStarupUIBingding>
{
    // Seconds from the opening.
    private const float Gathers = HeroReveal.Opening, Flattens = Gathers + 2.3f, Returns = Flattens + 0.2f;
    /// <summary>
    /// In figures: the light gathers at 0.3, flattens at 2.6, the hero returns at 2.8 and his
    /// blocks start at 3.15.
    /// </summary>
    private const float Presented = Returns + 0.35f;
    /// <summary>
    /// Stars start 0.2 apart but take 0.5 to land, so neighbours overlap. With five, the last
    /// starts at 3.95 and lands at 4.45.
    /// </summary>
    private const float StarStep = 0.2f, StarSeconds = 0.5f;

    /// <summary>From left to right: the first star stands in the middle.</summary>
    private static readonly int[] _starOrder = [4, 2, 1, 3, 5];

    protected override string _resKey => "UIAssets/Hero/HeroEffectStarupUIView";

    public override object[] SampleArgs => [HeroMgr.Ins.Dresses];

    protected override void AddEvent() => Listen(_uib.SureBtn2.onClick, _ => Dismiss(_uib.popupRoot));

    /// <summary>[hero id]</summary>
    protected override void Open(object[] args)
    {
        HeroListConfig hero = HeroListConfigTable.Ins.GetConfigItemById((int)args[0])!;
        // The new star count, since HeroMgr stores the hero before it announces the star.
        int star = HeroMgr.Ins.GetHeroStar(hero.TypeId);
        var bonus = HeroBonus.OfStars(hero.TypeId, star);
        _uib.HeroIcon1.Figure = _uib.HeroIcon2.Figure = hero.HeroUISpine;
        _uib.NameTxt2.Content = hero.HeroName;
        _uib.StarTxt2.Content = $"{star}";
        _uib.EffectQuality2.SetIconKey(bonus.Frame);
        _uib.EffectIcon2.SetIconKey(bonus.Icon);
        _uib.PropertyValue2.Content = bonus.BrightText;

        Enter(_uib.popupRoot);
        // Ends what still runs for this view before a new sequence is built; the Link below ties
        // that one to the same _uib.
        Tween.KillAll(_uib);
        Sequence ceremony = Tween.Sequence();
        GatherLight(ceremony);
        Return(ceremony);
        ShowStars(ceremony, star);
        ceremony.Unscaled().Link(_uib);
    }

    /// <summary>
    /// The light fades in from 0.5 to 1.5, then swells to three times its size while dimming from
    /// 1.6 to 2.6, which is exactly when Node1 begins to flatten.
    /// </summary>
    private void GatherLight(Sequence ceremony)
    {
        Image light = _uib.lightEffectNode1;
        ceremony.Appear(Gathers, _uib.Node1);
        ceremony.Appear(Gathers, light.Transform);
        ceremony.Pop(Gathers, _uib.iconNode1, peak: 1.2f);
        ceremony.Insert(Gathers + 0.2f, Tween.Alpha(light, 1, 1));
        ceremony.Appear(Gathers + 0.8f, _uib.glowEffectNode1);
        ceremony.Insert(Gathers + 1.3f, Tween.Scale(light.Transform, 3, 1)).Join(Tween.Alpha(light, 0.3f, 1));
        // Lasts the 0.2 seconds up to Returns, so Node1 is squeezed flat at the moment Return
        // hides it and shows Node2.
        ceremony.Insert(Flattens, Tween.ScaleY(_uib.Node1, 0, Returns - Flattens).Ease(Ease.OutBack));
    }

    private void Return(Sequence ceremony)
    {
        ceremony.InsertCall(Returns, () =>
        {
            _uib.Node1.GameObject.SetActive(false);
            SoundMgr.Ins.PlayByAudioId(SoundId.StarUp);
        });
        ceremony.Appear(Returns, _uib.Node2);
        ceremony.Appear(Returns, _uib.effectNode2);
        ceremony.Appear(Returns, _uib.glowEffectNode2);
        // Present turns Hurry on while the sequence is being built, not at 3.15, so a tap during
        // the gathering light already completes the whole ceremony. Hurry goes away at 3.75, when
        // the button pops up.
        ceremony.Present(Presented, _uib.iconNode2, _uib.namebgNode2, _uib.xiaoguoNode2, _uib.sureNode2, _uib.Hurry);
    }

    private void ShowStars(Sequence ceremony, int stars)
    {
        // Places are numbered before the filter, so a missing star leaves its gap in time. With 3
        // stars the numbers 2, 1, 3 keep places 1, 2, 3 and start at 3.35, 3.55 and 3.75.
        foreach ((int place, int number) in _starOrder.Index().Where(star => star.Item <= stars))
        {
            // Star numbers count from 1 and the array from 0; StarImages2 must hold an image for
            // each number in _starOrder.
            Image star = _uib.StarImages2[number - 1];
            // There is room for five: from the sixth on they turn red, one after the other.
            if (number + _starOrder.Length <= stars) star.Picture = "Effect/star?star=#f4524a";
            // Made transparent at once, while building; at its time the star appears three times
            // too large, then shrinks and fades in together.
            star.Color = star.Color with { A = 0 };
            float at = Presented + place * StarStep;
            ceremony.Appear(at, star.Transform, scale: 3);
            ceremony.Insert(at, Tween.Scale(star.Transform, 1, StarSeconds)).Join(Tween.Alpha(star, 1, StarSeconds));
        }
    }
}
