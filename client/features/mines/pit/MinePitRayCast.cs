using System.Numerics;

namespace Kestrune.Client;

/// <summary>
/// Catches the pointer for the pit and its tool bar, which lie inside it, and looks for itself what is under the pointer. So a
/// press on a tool and the release over a cell are one gesture, and the tool's icon can be carried along.
/// </summary>
public sealed class MinePitRayCast : Component, IPointerDown, IPointerUp, IPointerMove, IPointerExit, IDragHandler
{
    private const float CarriedScale = 1.6f, ScaleSeconds = 0.3f;

    private MinePitDownBtn? _pressed;
    private Transform? _dragTr;
    private Vector3 _dragGoDefaultPos;

    public Signal onPointerMove { get; } = new();
    public Signal onPointerUp { get; } = new();

    public bool IsDragging => _dragTr != null;

    /// <summary>The frontmost such component under the pointer, unless the mask lies in front of it.</summary>
    public static T? GetOverUI<T>(GameObject? mask = null) where T : class =>
        PointerInput.HitTestAll(PointerInput.Position).TakeWhile(hit => hit != mask).Select(hit => hit.GetComponent<T>())
            .FirstOrDefault(found => found != null);

    /// <summary>Puts a carried tool back, and hears nothing until <see cref="ReActive"/>.</summary>
    public void ClearDrag()
    {
        PutBack();
        Enabled = false;
    }

    public void ReActive() => Enabled = true;

    public void OnPointerDown(PointerEvent e)
    {
        _pressed = GetOverUI<MinePitDownBtn>();
        _pressed?.Press();
    }

    public void OnPointerUp(PointerEvent e)
    {
        // A press in the guide's hole brings its release here, wherever the pointer has gone.
        bool isMasked = GuideMgr.Ins.IsGuiding && GuideMgr.Ins.GuideController.IsRayCast(e.Position);
        if (e.Button == PointerButton.Left && !isMasked) onPointerUp.Invoke();
        _pressed = null;
    }

    public void OnPointerMove(PointerEvent e) => onPointerMove.Invoke();

    public void OnPointerExit(PointerEvent e) => onPointerMove.Invoke();

    public void OnBeginDrag(PointerEvent e)
    {
        if (GuideMgr.Ins.IsGuiding || _pressed == null) return;
        _dragTr = _pressed.ToolIcon.Transform;
        _dragGoDefaultPos = _dragTr.LocalPosition;
        Scale(_dragTr, CarriedScale);
    }

    public void OnDrag(PointerEvent e) => _dragTr?.Position = new Vector3(e.Position, 0);

    public void OnEndDrag(PointerEvent e) => PutBack();

    private void PutBack()
    {
        if (_dragTr == null) return;
        _dragTr.LocalPosition = _dragGoDefaultPos;
        Scale(_dragTr, 1);
        _dragTr = null;
    }

    private static void Scale(Transform icon, float to)
    {
        Tween.KillAll(icon);
        Tween.Scale(icon, to, ScaleSeconds).Ease(Ease.InOutBack);
    }
}
