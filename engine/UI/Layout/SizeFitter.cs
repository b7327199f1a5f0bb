/*
 * Gives its rectangle the size that its layout group, or else its graphic, prefers, on the axes
 * that are switched on. Awake and the setters only mark the rectangle; LayoutSystem calls Apply
 * later.
 */
using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Makes a rectangle as large as its content: text, picture or layout.</summary>
public sealed class SizeFitter : Component
{
    public bool Horizontal { get; set { field = value; LayoutSystem.MarkDirty(Rect); } }
    public bool Vertical { get; set { field = value; LayoutSystem.MarkDirty(Rect); } }

    protected internal override void Awake()
    {
        Rect.Fitter = this;
        LayoutSystem.MarkDirty(Rect);
    }

    protected internal override void OnDestroy() => Rect.Fitter = null;

    internal void Apply()
    {
        IPreferredSize? content = Rect.Layout ?? Rect.Graphic as IPreferredSize;
        if (content == null) return;
        Vector2 size = Rect.Size;
        // The current width is the limit unless Horizontal lifts it, so the height is measured for
        // the width that stays.
        Vector2 wanted = content.PreferredSize(Horizontal ? float.PositiveInfinity : size.X);
        Rect.Size = new Vector2(Horizontal ? wanted.X : size.X, Vertical ? wanted.Y : size.Y);
    }
}
