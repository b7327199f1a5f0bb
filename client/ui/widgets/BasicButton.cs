/*
 * Shows the state of a button through the alpha of its CanvasGroup. Entering and leaving fade over
 * fadeTime, even while the button is not interactable; pressing and releasing set the alpha at
 * once and, like the click, need the left button and interactable.
 */
namespace Kestrune.Client;

/// <summary>A button that fades instead of giving way.</summary>
public sealed class BasicButton : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick
{
    private CanvasGroup canvasGroup = null!;
    private Routine? _fade;

    public string flag { get; set; } = "";
    public bool interactable { get; set; } = true;
    public float fadeTime { get; set; } = 0.2f;
    public float onHoverAlpha { get; set; } = 1;
    /// <summary>
    /// Zero unless set, so a pressed button vanishes until it is released.
    /// </summary>
    public float onClickAlpha { get; set; }

    public Signal<string, GameObject> onClick { get; } = new();

    protected override void Awake() => canvasGroup = GameObject.GetOrAddComponent<CanvasGroup>();

    public void OnPointerEnter(PointerEvent e) => FadeTo(onHoverAlpha);
    public void OnPointerExit(PointerEvent e) => FadeTo(1);

    private void FadeTo(float alpha)
    {
        // Two fades at once would both write the alpha.
        _fade?.Stop();
        _fade = StartRoutine(SpriteUtil.FadeIn(canvasGroup, alpha, fadeTime));
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (interactable && e.Button == PointerButton.Left) canvasGroup.Alpha = onClickAlpha;
    }

    public void OnPointerUp(PointerEvent e)
    {
        // Back to the hover look rather than to 1, which comes when the pointer leaves.
        if (interactable && e.Button == PointerButton.Left) canvasGroup.Alpha = onHoverAlpha;
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (interactable && e.Button == PointerButton.Left) onClick.Invoke(flag, GameObject);
    }
}
