namespace Kestrune.Client;

/// <summary>Hears one click for the guide. It sits on the target itself, whose own button hears the click, too.</summary>
public sealed class GuideButton : Component, IPointerClick
{
    public Action? onClick { get; set; }

    protected override void OnEnable() => PointerInput.Pressing += OnPress;
    protected override void OnDisable() => PointerInput.Pressing -= OnPress;

    private void OnPress(PointerEvent e)
    {
        bool isOnTarget = PointerInput.Hovered?.GetComponentInParent<GuideButton>() == this;
        if (e.Button == PointerButton.Left && isOnTarget && onClick != null) GuideMgr.Ins.SaveBeforePaying();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button != PointerButton.Left) return;
        (Action? click, onClick) = (onClick, null);
        click?.Invoke();
    }
}
