using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Something that shows in the world, as a flat picture at a depth.</summary>
public abstract class WorldRenderer : Component
{
    /// <summary>Higher layers are in front, whatever their depth.</summary>
    public int Layer { get; set; }

    /// <summary>Within a layer, before depth.</summary>
    public int Order { get; set; }

    public Color Color { get; set; } = Color.White;
    public Look Look { get; set; }

    internal long SortKey;

    /// <summary>Whether the world lists it, and whether that entry still counts.</summary>
    internal bool IsListed, IsShown;

    protected internal override void OnEnable() => World.Add(this);
    protected internal override void OnDisable() => World.Remove(this);

    /// <summary>Draws itself; <paramref name="toCanvas"/> puts the object's plane on the canvas.</summary>
    protected internal abstract void Draw(DrawList list, Camera camera, in Matrix3x2 toCanvas);
}
