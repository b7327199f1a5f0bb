/*
 * Shows one card for one thing a hero's level has unlocked, either an owned effect or his skill.
 * HeroDetailUIView opens it after a level gain. Open chooses between the two by the effect id,
 * ShowGain writes the choice into the shared caption, icon and text, and Reveal runs the timed
 * entrance.
 */
namespace Kestrune.Client;

public sealed class HeroEffectUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!, effectNode = null!;
    public RectTransform iconNode = null!, namebgNode = null!, xiaoguoNode = null!, sureNode = null!;
    public FigureImage HeroIcon = null!;
    public IconImage EffectQuality = null!, EffectIcon = null!;
    public Text NameTxt = null!, CaptionTxt = null!, PropertyValue = null!;
    public AnimatedButton SureBtn = null!;
    public Button Hurry = null!;
}

/// <summary>The card of an effect or skill that a hero's new level has unlocked.</summary>
public sealed class HeroEffectUIView : BaseUI<HeroEffectUIBingding>
{
    private const float ShineSeconds = 0.3f;

    protected override string _resKey => "UIAssets/Hero/HeroEffectUIView";

    public override object[] SampleArgs => [HeroMgr.Ins.Dresses, 0, 0];

    protected override void AddEvent() => Listen(_uib.SureBtn.onClick, _ => Dismiss(_uib.popupRoot));

    /// <summary>[hero id, effect id or 0 for his skill, skill id]</summary>
    protected override void Open(object[] args)
    {
        HeroListConfig hero = HeroListConfigTable.Ins.GetConfigItemById((int)args[0])!;
        // HeroMgr has stored the new level before the card opens, so this is the level just
        // reached.
        _uib.NameTxt.Content = $"{HeroMgr.Ins.GetHeroLevel(hero.TypeId)}级{hero.HeroName}";
        _uib.HeroIcon.Figure = hero.HeroUISpine;
        // An id without a row, such as the 0 passed for a skill, falls through to the skill, whose
        // texts come from the hero's own row. The var pattern matches whatever it gets and only
        // names the bonus.
        if (HeroOwnedConfigTable.Ins.Find((int)args[1]) is { } effect && HeroBonus.Of(effect) is var bonus)
            ShowGain("解锁拥有效果", bonus.Frame, bonus.Icon, bonus.BrightText);
        else
            ShowGain($"学会技能：{hero.skillName}", "UIAssets/Atlas/Hero[Skill_jineng]", hero.SkillIcon, hero.skillDesrcription);
        Enter(_uib.popupRoot);
        Reveal();
    }

    private void ShowGain(string caption, string frame, string icon, string text)
    {
        (_uib.CaptionTxt.Content, _uib.PropertyValue.Content) = (caption, text);
        _uib.EffectQuality.SetIconKey(frame);
        _uib.EffectIcon.SetIconKey(icon);
    }

    private void Reveal()
    {
        // Ends an entrance still running for this view, so that two sequences do not scale the
        // same blocks.
        Tween.KillAll(_uib);
        Sequence card = Tween.Sequence();
        // The shine grows from 0.3 to full size between 0.3 and 0.6 seconds. Present then starts
        // figure, name, gain and button at 0.6, 0.8, 1.0 and 1.2, and Hurry disappears with the
        // last.
        card.Appear(HeroReveal.Opening, _uib.effectNode, scale: 0.3f);
        card.Insert(HeroReveal.Opening, Tween.Scale(_uib.effectNode, 1, ShineSeconds).Ease(Ease.OutBack));
        card.Present(HeroReveal.Opening + ShineSeconds, _uib.iconNode, _uib.namebgNode, _uib.xiaoguoNode, _uib.sureNode, _uib.Hurry);
        card.Unscaled().Link(_uib);
    }
}
