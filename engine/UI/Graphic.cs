using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Something that shows in a view. One object carries at most one.</summary>
public abstract class Graphic : Component
{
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

    protected Color Faded(float alpha) => alpha >= 1 ? Color : Color with { A = (byte)(Color.A * alpha + 0.5f) };
}

/// <summary>Hears the pointer and shows nothing.</summary>
public class HitArea : Graphic
{
    public override bool RaycastTarget { get; set; } = true;

    protected internal override void Draw(DrawList list, float alpha) { }
}
