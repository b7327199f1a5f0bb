using System.Numerics;

namespace Kestrune.Tests;

/// <summary>A test with objects, in a world that starts empty.</summary>
public abstract class SceneTest : StrictTest
{
    protected SceneTest()
    {
        MainLoop.Reset();
        Hands = new ScreenDriver();
    }

    protected static ScreenDriver Hands { get; set; } = null!;

    /// <summary>Plays on in frames of a fixed step each.</summary>
    protected static void Play(float seconds) => Hands.Play(seconds);

    /// <summary>Until a player has had the time to see what is there. Before that his taps are for something else.</summary>
    protected static void SeeIt() => Play(0.3f);

    /// <summary>A canvas of 720 by 1280, made when it is first asked for. (What a field makes would be swept away at once.)</summary>
    protected Canvas Canvas
    {
        get
        {
            if (field != null) return field;
            Screen.Resize(720, 1280);
            return field = GameObject.NewRect("Canvas").AddComponent<Canvas>();
        }
    }

    /// <summary>A press and its release, each in a frame of its own.</summary>
    protected static void Tap(Vector2 at, PointerButton button = PointerButton.Left)
    {
        PointerInput.Press(at, button);
        Play(0.02f);
        PointerInput.Release(at, button);
        Play(0.02f);
    }

    protected static void Tap(Component it) => Tap(it.Rect.CanvasArea.Center);
}
