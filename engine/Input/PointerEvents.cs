using System.Numerics;

namespace Kestrune.Engine;

public enum PointerButton { Left, Right, Middle }

/// <summary>What happened to the pointer; positions are in canvas units.</summary>
public sealed class PointerEvent
{
    public PointerButton Button { get; internal set; }
    public Vector2 Position { get; internal set; }
    public Vector2 PressPosition { get; internal set; }
    public Vector2 Delta { get; internal set; }
    public int ClickCount { get; internal set; }
    public float Scroll { get; internal set; }

    /// <summary>The object that answered the press; it hears the release, too.</summary>
    public GameObject? Pressed { get; internal set; }
}

public interface IPointerEnter { void OnPointerEnter(PointerEvent e); }
public interface IPointerExit { void OnPointerExit(PointerEvent e); }
public interface IPointerDown { void OnPointerDown(PointerEvent e); }
public interface IPointerUp { void OnPointerUp(PointerEvent e); }

/// <summary>Does something while it is held, so that a press counts without its click.</summary>
public interface IPointerHold { bool WantsHold { get; } }

public interface IPointerMove { void OnPointerMove(PointerEvent e); }
public interface IPointerClick { void OnPointerClick(PointerEvent e); }

/// <summary>Hears a drag from the first move beyond a few units to the release; the click is then off.</summary>
public interface IDragHandler
{
    /// <summary>Whether a pull in this direction is meant for it; otherwise the next one above is asked.</summary>
    bool WantsDrag(Vector2 pull) => true;

    void OnBeginDrag(PointerEvent e);
    void OnDrag(PointerEvent e);
    void OnEndDrag(PointerEvent e);
}

public interface IScrollHandler { void OnScroll(PointerEvent e); }
