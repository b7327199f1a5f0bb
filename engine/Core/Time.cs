namespace Kestrune.Engine;

/// <summary>The frame's clock. Scaled time obeys <see cref="TimeScale"/>; unscaled time does not.</summary>
public static class Time
{
    public const float FixedDeltaTime = 0.02f;

    public static float TimeScale { get; set; } = 1;

    /// <summary>Most frames a second; the window keeps to it.</summary>
    public static int FrameRate { get; set; } = 60;

    /// <summary>Seconds since the last frame.</summary>
    public static float DeltaTime { get; internal set; }
    public static float UnscaledDeltaTime { get; internal set; }

    /// <summary>The same, however long the frame was. The others never jump by more than a tenth of a second.</summary>
    public static float RealDeltaTime { get; internal set; }

    /// <summary>Seconds since the start.</summary>
    public static double Now { get; internal set; }
    public static double UnscaledNow { get; internal set; }

    /// <summary>Seconds since the start that have really passed, however long the frames were.</summary>
    public static double RealNow { get; internal set; }

    public static int FrameCount { get; internal set; }

    /// <summary>How far this frame lies between the last fixed step (0) and the next one (1).</summary>
    public static float FixedFraction { get; internal set; }

    internal static void BeginFrame(float seconds)
    {
        FrameCount++;
        RealDeltaTime = seconds;
        RealNow += seconds;
    }

    internal static void Reset()
    {
        TimeScale = 1;
        FrameRate = 60;
        DeltaTime = UnscaledDeltaTime = RealDeltaTime = FixedFraction = 0;
        Now = UnscaledNow = RealNow = 0;
        FrameCount = 0;
    }
}
