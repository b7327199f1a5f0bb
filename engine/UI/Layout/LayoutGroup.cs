/*
 * Holds what layout groups share: the link from the rectangle to its group, the spacing and the
 * choice of children. A subclass measures in PreferredSize and places in Arrange, picking children
 * with IsArranged and setting them with Place. A change of spacing only marks the rectangle;
 * LayoutSystem calls Arrange later.
 */
using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Places the children of its rectangle.</summary>
public abstract class LayoutGroup : Component, IPreferredSize
{
    public Insets Padding { get; set { field = value; MarkDirty(); } }
    public float Gap { get; set { field = value; MarkDirty(); } }

    protected internal override void Awake()
    {
        Rect.Layout = this;
        MarkDirty();
    }

    protected internal override void OnDestroy() => Rect.Layout = null;

    protected void MarkDirty() => LayoutSystem.MarkDirty(Rect);

    public abstract Vector2 PreferredSize(float widthLimit);

    protected internal abstract void Arrange();

    protected int CountChildren()
    {
        int count = 0;
        for (int i = 0; i < Rect.ChildCount; i++)
            if (IsArranged(i, out _)) count++;
        return count;
    }

    protected bool IsArranged(int index, out RectTransform child)
    {
        child = (Rect.GetChild(index) as RectTransform)!;
        if (child == null || child.GameObject.IsDestroyed) return false;
        var item = child.GetComponent<LayoutItem>();
        // Ignore wins over KeepsPlace. A hidden child counts only with KeepsPlace, a visible one
        // even without a LayoutItem.
        return item is not { Ignore: true } && (child.GameObject.ActiveSelf || item is { KeepsPlace: true });
    }

    /// <summary>Puts a child's upper left corner at this distance from the group's.</summary>
    protected static void Place(RectTransform child, float x, float y, Vector2 size)
    {
        child.AnchorMin = child.AnchorMax = new Vector2(0, 1);
        child.SizeDelta = size;
        // A pivot of (0, 1) gives (x, -y); another one shifts this by its share of the size.
        child.AnchoredPosition = new Vector2(x + size.X * child.Pivot.X, -y - size.Y * (1 - child.Pivot.Y));
    }
}
