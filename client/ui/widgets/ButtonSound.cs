namespace Kestrune.Client;

/// <summary>Gives a click its sound. For buttons that have none of their own.</summary>
public sealed class ButtonSound : Component, IPointerClick
{
    private const string CloseSprite = "common_btn_close";

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left) PlaySound();
    }

    public void PlaySound()
    {
        if (GetComponent<Graphic>() is { } graphic) SoundMgr.Ins.PlayByAudioId(graphic.IsGrey() ? SoundId.Refuse : SoundId.Click);
    }

    /// <summary>Closing sounds like closing, grey like a refusal, anything else like a click.</summary>
    public static int SoundOf(GameObject button)
    {
        var image = button.GetComponent<Image>();
        if (image == null) return SoundId.Click;
        return image.Picture.Contains(CloseSprite) ? SoundId.Close : image.IsGrey() ? SoundId.Refuse : SoundId.Click;
    }
}
