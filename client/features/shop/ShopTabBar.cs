using System.Numerics;

namespace Kestrune.Client;

/// <summary>The shop's tabs, and the highlight that hurries from one to the next.</summary>
public sealed class ShopTabBar : UIParts
{
    public RectTransform[] tab = [];
    public RectTransform selector = null!, selector_triangle = null!, selector_img = null!;

    private Tween? _move;

    /// <summary>False while the highlight is on its way.</summary>
    public bool canClick => _move is not { IsAlive: true };

    public void Select(int index, int distance)
    {
        if (!GameObject.ActiveSelf) return;
        _move?.Kill();
        Tween.ScaleY(selector_triangle, 1.25f, 0.1f).Unscaled();
        Tween.Scale(selector_img, new Vector2(0.75f, 1.25f), 0.1f).Unscaled();
        float seconds = 0.15f + 0.05f * Math.Max(distance - 1, 0);
        _move = Tween.MoveX(selector, tab[index].LocalPosition.X, seconds).Ease(Ease.Linear).Unscaled().OnComplete(Settle);
    }

    private void Settle()
    {
        Tween.ScaleY(selector_triangle, 1, 0.1f).Unscaled();
        Tween.Scale(selector_img, 1, 0.2f).Ease(Ease.OutBounce).Unscaled();
    }
}
