using System.Numerics;

namespace Kestrune.Client;

public static class GameObjectEx
{
    /// <summary>Shows or hides an object; nothing runs when it already is as wanted.</summary>
    public static void SetActiveEx(this GameObject it, bool value) => it.SetActive(value);

    /// <summary>Position in the space of a transform further up, ignoring turns and sizes on the way.</summary>
    public static Vector3 RelativeParentPos(this Transform it, Transform? ancestor)
    {
        Vector3 sum = it.LocalPosition;
        for (Transform? at = it.Parent; at != null && at != ancestor; at = at.Parent) sum += at.LocalPosition;
        return sum;
    }

    public static void SetSizeX(this RectTransform it, float x) => it.SizeDelta = it.SizeDelta with { X = x };
    public static void SetSizeY(this RectTransform it, float y) => it.SizeDelta = it.SizeDelta with { Y = y };
    public static void SetLocalPos_x(this Transform it, float x) => it.LocalPosition = it.LocalPosition with { X = x };
    public static void SetLocalPos_y(this Transform it, float y) => it.LocalPosition = it.LocalPosition with { Y = y };
    public static void SetLocalPos_z(this Transform it, float z) => it.LocalPosition = it.LocalPosition with { Z = z };
    public static void SetRectTrasform_y(this RectTransform it, float y) => it.AnchoredPosition = it.AnchoredPosition with { Y = y };
}

public static class RectTransformEx
{
    /// <summary>The upright rectangle that an element covers on the screen, in canvas units.</summary>
    public static Box ScreenRect(this RectTransform it) => it.CanvasArea;

    /// <summary>Touching edges do not overlap.</summary>
    public static bool Overlaps(this RectTransform a, RectTransform b) => a.ScreenRect().Overlaps(b.ScreenRect());
}
