namespace Kestrune.Client;

/// <summary>The states that all features show alike: out of reach, reached, full, grown.</summary>
internal static class Looks
{
    public const string LevelUpEffect = "Effect/Prefab/Ui/FX_Ui_shengji01";

    /// <summary>A grey button still takes taps, and says why it can't.</summary>
    public static void ShowUsable(this Component button, bool usable)
    {
        if (usable) SpriteUtil.RevertFromGrayImage(button.GameObject, includeHide: true);
        else SpriteUtil.SetToGrayImage(button.GameObject, includeHide: true);
    }

    /// <summary>Greys only the button's own picture: the icons on it keep their colours.</summary>
    public static void ShowGroundUsable(this Component button, bool usable)
    {
        if (usable) UIUtil.ChangeUIToNormalSingle(button.Transform);
        else UIUtil.ChangeUIToGraySingle(button.Transform);
    }

    /// <summary>Red for what can be had now; the advert's dot only where there is no red one.</summary>
    public static void ShowDots(GameObject red, GameObject? advert, bool isRed, bool isAdvert)
    {
        red.SetActive(isRed);
        advert?.SetActive(isAdvert && !isRed);
    }

    /// <summary>The copies towards an item's next step: gold once there are enough, and where there is no step left.</summary>
    public static void ShowCopies(this ImageProgress bar, long owned, long needed)
    {
        bar.FillAmount = needed > 0 ? owned / (float)needed : 1;
        bar.GetComponent<Image>()!.Picture =
            owned >= needed ? GameConfig.Image_Progress_Yellow_Double : GameConfig.Image_Progress_Blue_Double;
    }

    /// <summary>A held button raises ten levels a second: one burst at a time is enough.</summary>
    /// <param name="root">Holds nothing but the burst.</param>
    public static void BurstLevelUp(Transform root)
    {
        if (root.ChildCount == 0) SpriteUtil.LoadEffectAsync(root, LevelUpEffect);
    }
}
