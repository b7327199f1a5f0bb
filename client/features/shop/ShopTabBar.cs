namespace Kestrune.Client;

/// <summary>The shop's tabs, and the highlight that hurries from one to the next.</summary>
public sealed class ShopTabBar : UIParts
{
    public RectTransform[] tab = [];
    public RectTransform selector = null!, selector_triangle = null!, selector_img = null!;

    private TabSelector Selector => field ??= new(selector, selector_img, selector_triangle);

    /// <summary>False while the highlight is on its way.</summary>
    public bool canClick => !Selector.IsMoving;

    public void Select(int index, int distance)
    {
        if (GameObject.ActiveSelf) Selector.SlideTo(tab[index], distance);
    }
}
