using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Something that shows in a view. One object carries at most one.</summary>
public abstract class Graphic : Component
{
    /// <summary>By how much a window may swing beyond its size without needing sharper pictures.</summary>
    private const float Overshoot = 1.3f;

    private float _lastScale, _scaleAtRest = 1;

    public Color Color { get; set; } = Color.White;

    /// <summary>Grey, flash or glow.</summary>
    public Look Look { get; set; }

    /// <summary>Whether the pointer can hit it.</summary>
    public virtual bool RaycastTarget { get; set; }

    protected internal override void Awake() => Rect.Graphic = this;

    protected internal override void OnDestroy()
    {
        if (Rect.Graphic == this) Rect.Graphic = null;
    }

    /// <summary>Draws in the own plane; <paramref name="alpha"/> is that of all groups above.</summary>
    protected internal abstract void Draw(DrawList list, float alpha);

    /// <summary>Whether a point of the own plane hits it.</summary>
    public virtual bool IsHit(Vector2 point) => Rect.Area.Contains(point);

    /// <summary>
    /// Pixels for a unit of the own plane, to be asked once in each drawing. What grows or pulses goes by the size in which it
    /// last stood still, or its pictures would be drawn anew for every size on the way.
    /// </summary>
    protected float PixelsAtRest()
    {
        float scale = Transform.WorldScale;
        if (scale == _lastScale && scale > 0) _scaleAtRest = scale;
        _lastScale = scale;
        return Screen.PixelsPerUnit * Math.Max(_scaleAtRest, scale / Overshoot);
    }

    protected Color Faded(float alpha) => alpha >= 1 ? Color : Color with { A = (byte)(Color.A * alpha + 0.5f) };
}
