/*
 * Draws one bonus as a framed icon with its amount, coloured by whether the hero has it.
 * ShowEffect and ShowStars share Show for this, then set the corner texts and the star, each
 * undoing what the other left in a reused cell.
 */
namespace Kestrune.Client;

/// <summary>One effect of a hero, or his breakthrough; grey until he has it.</summary>
public sealed class HeroEffectCell : UIParts
{
    private static readonly Color _gained = new(0x23, 0x80, 0x2a), _toCome = new(0x75, 0x6c, 0x80);

    public Image frame = null!;
    public IconImage icon = null!;
    public Text level = null!, num = null!, value = null!;
    public GameObject star = null!;

    public void ShowEffect(HeroBonus bonus, int unlockLevel, bool isOn)
    {
        Show(bonus, isOn);
        level.Content = isOn ? "" : $"LV{unlockLevel}";
        star.SetActive(false);
    }

    public void ShowStars(HeroBonus bonus, int stars)
    {
        // Without stars the breakthrough counts as not yet gained, so it is grey and shows 0.
        Show(bonus, stars > 0);
        level.Content = "";
        num.Content = $"{stars}";
        star.SetActive(true);
    }

    private void Show(HeroBonus bonus, bool isOn)
    {
        frame.Picture = bonus.Frame;
        icon.SetIconKey(bonus.Icon);
        frame.SetGrey(!isOn);
        icon.SetGrey(!isOn);
        (value.Content, value.Color) = (bonus.Amount, isOn ? _gained : _toCome);
    }
}
