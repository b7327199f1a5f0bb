using System.Numerics;
using System.Text;

namespace Kestrune.Driver;

/// <summary>
/// A player's hands: steps the frames and works the screen with the pointer and the keyboard, so that what is covered or
/// out of sight can't be used. All its seconds are the game's, however busy the machine is. <see cref="Sight"/> names the parts.
/// </summary>
public class ScreenDriver
{
    /// <summary>How long something may take to come, unless the caller knows better.</summary>
    public const float Patience = 30;

    /// <summary>Between two things that a player does; a window comes or goes in this time.</summary>
    protected const float Pace = 0.4f;

    /// <summary>How long a part may stay hidden or covered before a tap on it fails.</summary>
    private const float TapPatience = 5;

    private const int DragSteps = 10;

    /// <summary>Seconds of a frame.</summary>
    public float FrameSeconds { get; init; } = Time.FixedDeltaTime;

    /// <summary>How long a new window is on its way to his eyes. On a busy machine its pictures take some frames.</summary>
    public float CurtainSeconds { get; set; }

    public virtual void Frame(float seconds)
    {
        MainLoop.StepUnseen(seconds);
        Curtain.OpenAll(CurtainSeconds);
    }

    public void Play(float seconds)
    {
        for (int frames = (int)MathF.Round(seconds / FrameSeconds); frames > 0; frames--) Frame(FrameSeconds);
    }

    /// <summary>Plays on until it is so.</summary>
    public void Until(string what, Func<bool> condition, float seconds = Patience)
    {
        if (!Comes(condition, seconds)) throw new DriverException($"in {seconds} s it never happened that {what}");
    }

    /// <summary>Taps a part as soon as it can be reached, and plays until that has had its effect.</summary>
    public void Tap(string path) => Hold(path, 0);

    public void Hold(string path, float seconds)
    {
        Vector2 at = PointAt(path);
        PointerInput.Press(at);
        Play(seconds);
        PointerInput.Release(at);
        Settle();
    }

    public void Drag(string path, Vector2 way)
    {
        Vector2 from = Sight.Find(path).Rect.CanvasArea.Center;
        PointerInput.Press(from);
        for (int step = 1; step <= DragSteps; step++)
        {
            PointerInput.Move(from + way * step / DragSteps);
            Frame(FrameSeconds);
        }
        PointerInput.Release(from + way);
        Settle();
    }

    /// <summary>Taps a field and types over what it holds.</summary>
    public void Type(string path, string text)
    {
        Tap(path);
        (InputField.Focused ?? throw new DriverException($"{path} takes no text")).SelectAll();
        foreach (Rune letter in text.EnumerateRunes()) Keyboard.Type(letter.Value);
        Settle();
    }

    public void Press(Key key)
    {
        Keyboard.Press(key);
        Settle();
    }

    /// <summary>Opens a view without the way to it; without parameters it gets its sample ones.</summary>
    public TView Open<TView>(params object[] args) where TView : UIContainer, new()
    {
        TView view = UIRoot.ShowUI<TView>(args.Length > 0 ? args : new TView().SampleArgs);
        Settle();
        return view;
    }

    public UIContainer Open(Type view, params object[] args)
    {
        UIContainer shown = Views.Shower(view)(args.Length > 0 ? args : Views.New(view).SampleArgs);
        Settle();
        return shown;
    }

    /// <summary>Plays until what was just done has had its effect.</summary>
    public virtual void Settle() => Play(Pace);

    private bool Comes(Func<bool> condition, float seconds)
    {
        for (float waited = 0; !condition(); waited += FrameSeconds)
        {
            if (waited >= seconds) return false;
            Frame(FrameSeconds);
        }
        return true;
    }

    private Vector2 PointAt(string path)
    {
        Vector2? point = null;
        if (Comes(() => (point = FreePoint(path)) != null, TapPatience)) return point!.Value;
        GameObject part = Sight.Find(path);
        throw new DriverException($"{Sight.Describe(part)} {Reach.Of(part).Obstacle}");
    }

    private static Vector2? FreePoint(string path)
    {
        foreach (GameObject part in Sight.All(path).ToList())
        {
            Reach.ScrollTo(part);
            if (Reach.Of(part) is { Obstacle: null } reach) return PointerInput.Swallows(reach.Point) ? null : reach.Point;
        }
        return null;
    }
}
