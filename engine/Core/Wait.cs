namespace Kestrune.Engine;

/// <summary>What a routine waits for when it yields.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, FrameEnd, Scaled, Real, Until, Routine }

    internal Kind What { get; private init; }
    internal float Time { get; private init; }
    internal object? Target { get; private init; }

    /// <summary>The next frame.</summary>
    public static Wait Frame => default;

    /// <summary>After this frame's layout and drawing.</summary>
    public static Wait FrameEnd => new() { What = Kind.FrameEnd };

    public static Wait Seconds(float seconds) => new() { What = Kind.Scaled, Time = seconds };

    /// <summary>Seconds that ignore the time scale.</summary>
    public static Wait RealSeconds(float seconds) => new() { What = Kind.Real, Time = seconds };

    public static Wait Until(Func<bool> condition) => new() { What = Kind.Until, Target = condition };

    public static Wait For(Routine routine) => new() { What = Kind.Routine, Target = routine };
}
