namespace Kestrune.Client;

/// <summary>Hears one click for the guide. It sits on the target itself, whose own button hears the click, too.</summary>
public sealed class GuideButton : Component, IPointerDown, IPointerClick
{
    public Action? onClick { get; set; }

    public void OnPointerDown(PointerEvent e)
    {
        if (e.Button == PointerButton.Left && onClick != null) GuideMgr.Ins.SaveBeforePaying();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button != PointerButton.Left) return;
        (Action? click, onClick) = (onClick, null);
        click?.Invoke();
    }
}
