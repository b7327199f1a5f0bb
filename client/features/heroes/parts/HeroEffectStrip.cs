/*
 * Fills a row of cells with a hero's effects and shares one tip among them. InitEffect gives each
 * cell its look and a tap handler that already holds its two lines of text. OnClickEffect then
 * opens, moves or closes the tip, with _explained remembering whose it is. Since the texts are
 * fixed when the row is filled, a new level or star shows only after InitEffect runs again.
 */
namespace Kestrune.Client;

/// <summary>A hero's effects and, last, his breakthrough. A tap explains one; a second, or one on the tip, ends that.</summary>
public sealed class HeroEffectStrip : UIParts
{
    /// <summary>
    /// Null while the tip is closed; CloseCurTipe changes both together.
    /// </summary>
    private HeroEffectCell? _explained;

    public HeroEffectCell XiaoguoItem = null!;
    public RectTransform tips = null!, pointer = null!;
    public Text txt = null!, remark = null!;

    protected override void Awake()
    {
        base.Awake();
        tips.GetComponent<FlagButton>()!.onClick.AddListener(OnClickEffectTips);
    }

    public void InitEffect(int heroId)
    {
        // The cells are about to be filled anew, and an open tip would go on showing the former
        // lines.
        CloseCurTipe();
        // The place after the effects is the breakthrough's.
        XiaoguoItem.ShowRows(HeroOwnedConfigTable.Ins.EffectsOf(heroId).Append(null), (cell, effect) =>
        {
            if (effect != null) ShowEffect(cell, effect, HeroMgr.Ins.GetHeroLevel(heroId) >= effect.UnlockLevel);
            else ShowStars(cell, heroId);
        });
    }

    public void CloseCurTipe()
    {
        _explained = null;
        tips.GameObject.SetActive(false);
    }

    private void ShowEffect(HeroEffectCell cell, HeroOwnedConfig effect, bool isOn)
    {
        var bonus = HeroBonus.Of(effect);
        cell.ShowEffect(bonus, effect.UnlockLevel, isOn);
        Explain(cell, bonus.Text, isOn ? "不上阵也生效" : $"{effect.UnlockLevel}级解锁");
    }

    private void ShowStars(HeroEffectCell cell, int heroId)
    {
        int stars = HeroMgr.Ins.GetHeroStar(heroId);
        var bonus = HeroBonus.OfStars(heroId, stars);
        // The total of all heroes is a factor that includes the whole, so One is taken off to
        // leave the gain: a factor of 1.25 is shown as a quarter.
        HeroBonus total = bonus with { Value = HeroMgr.Ins.GetAllHeroTupoAtkPercent() - PerTenThousand.One };
        cell.ShowStars(bonus, stars);
        Explain(cell, bonus.Text, $"全部突破：{total.Text}");
    }

    private void Explain(HeroEffectCell cell, string line, string more) =>
        cell.GetComponent<FlagButton>()!.onClick.SetListener((_, _) => OnClickEffect(cell, line, more));

    private void OnClickEffectTips(string flag, GameObject tip) => CloseCurTipe();

    private void OnClickEffect(HeroEffectCell cell, string line, string more)
    {
        if (cell == _explained)
        {
            CloseCurTipe();
            return;
        }
        (_explained, txt.Content, remark.Content) = (cell, line, more);
        PointAt(cell.Transform.LocalPosition.X);
    }

    /// <summary>The tip stays within the strip, or in the middle of a narrower one, and its pointer goes the rest of the way.</summary>
    private void PointAt(float x)
    {
        // In a strip 600 wide a tip of 400 has 100 of play to either side. For a cell at 250 the
        // tip stops at 100 and its pointer moves the other 150. A tip wider than the strip would
        // make the play negative, and Math.Clamp throws when its lower bound exceeds the upper,
        // hence the Max with 0.
        float play = Math.Max(0, GameObject.Rect.Width - tips.Width) / 2, middle = Math.Clamp(x, -play, play);
        tips.LocalPosition = tips.LocalPosition with { X = middle };
        pointer.LocalPosition = pointer.LocalPosition with { X = x - middle };
        tips.GameObject.SetActive(true);
        PopupMotion.Bounce(tips);
    }
}
