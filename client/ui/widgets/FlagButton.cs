namespace Kestrune.Client;

/// <summary>The common button. It reports its flag, so one listener serves all buttons of a view.</summary>
public sealed class FlagButton : PressableButton, IPointerDown, IPointerUp, IPointerClick
{
    public bool Interactable { get; set; } = true;
    public string Flag { get; set; } = "";

    public Signal<string, GameObject> onClick { get; } = new();

    public void SetActive(bool active)
    {
        Interactable = active;
        SetGray(active, false);
    }

    /// <summary>True shows the normal look and false the grey one: the argument says whether the button is available.</summary>
    public void SetGray(bool isGray, bool includeHide)
    {
        if (isGray) SpriteUtil.RevertFromGrayImage(GameObject, includeHide);
        else SpriteUtil.SetToGrayImage(GameObject, includeHide);
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (Interactable && e.Button == PointerButton.Left) Play(down);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (Interactable && e.Button == PointerButton.Left) Play(up);
    }

    /// <summary>A grey button that is interactable still clicks: its view says why it can't.</summary>
    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left) Click();
    }

    public void Click()
    {
        if (!Interactable) return;
        SoundMgr.Ins.PlayByAudioId(ButtonSound.SoundOf(GameObject));
        onClick.Invoke(Flag, GameObject);
    }
}
