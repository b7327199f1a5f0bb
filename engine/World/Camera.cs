using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// Looks along z onto flat pictures. Its distance is the zoom: a picture at the distance <see cref="UnitDistance"/>
/// shows one world unit as <see cref="PixelsPerUnit"/> canvas units, nearer ones larger, farther ones smaller.
/// </summary>
public sealed class Camera : Component
{
    public static Camera? Main { get; private set; }

    public float PixelsPerUnit { get; set; } = 100;
    public float UnitDistance { get; set; } = 10;

    /// <summary>Where the centre of its view lies on the canvas.</summary>
    public Vector2 CanvasOffset { get; set; }

    protected internal override void OnEnable() => Main = this;
    protected internal override void OnDisable()
    {
        if (Main == this) Main = null;
    }

    /// <summary>Canvas units for one world unit at this depth; 0 behind the camera.</summary>
    public float ScaleAt(float z)
    {
        float distance = z - Transform.Position.Z;
        return distance < 0.1f ? 0 : PixelsPerUnit * UnitDistance / distance;
    }

    public Vector2 WorldToCanvas(Vector3 point)
    {
        Vector3 eye = Transform.Position;
        return (new Vector2(point.X, point.Y) - new Vector2(eye.X, eye.Y)) * ScaleAt(point.Z) + CanvasOffset;
    }

    internal bool TryProject(Transform it, out Matrix3x2 toCanvas)
    {
        toCanvas = it.WorldMatrix;
        Vector3 eye = Transform.Position;
        float scale = ScaleAt(it.Position.Z);
        if (scale <= 0) return false;
        toCanvas.M31 -= eye.X;
        toCanvas.M32 -= eye.Y;
        toCanvas *= Matrix3x2.CreateScale(scale);
        toCanvas.M31 += CanvasOffset.X;
        toCanvas.M32 += CanvasOffset.Y;
        return true;
    }
}
