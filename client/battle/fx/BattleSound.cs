namespace Kestrune.GamePlay;

/// <summary>
/// Sounds of the fight. A strong party asks for fifty a second, which would be one noise and overdrive the speaker. So a sound
/// that has just been heard waits its turn, and the busier the fight, the softer each is. A rare one, as a skill's, always plays.
/// </summary>
public static class BattleSound
{
    /// <summary>Seconds between equal sounds, and before a repeated one after any other.</summary>
    private const double EqualApart = 0.16, AnyApart = 0.09;

    /// <summary>After this many seconds a sound is no longer a repetition, and mostly forgotten.</summary>
    private const float Memory = 0.6f;

    /// <summary>The fight goes on behind every window, and leaves room for what sounds there.</summary>
    private const float Loudest = 0.75f;

    private static readonly Dictionary<int, double> _last = [];
    private static double _lastOfAll;
    private static float _din;

    /// <summary>0 is no sound.</summary>
    public static void Play(int audioId)
    {
        // A second of it is played at once there, and would be heard as one blow a second.
        if (MainLoop.IsOutOfSight) return;
        double now = Time.UnscaledNow, sinceEqual = now - _last.GetValueOrDefault(audioId, -1), sinceAny = now - _lastOfAll;
        if (audioId == 0 || sinceEqual < EqualApart || sinceEqual < Memory && sinceAny < AnyApart) return;
        _last[audioId] = _lastOfAll = now;
        _din = 1 + _din * MathF.Exp(-(float)sinceAny / Memory);
        // Unrelated sounds add up by their power.
        SoundMgr.Ins.PlayByAudioId(audioId, Loudest / MathF.Sqrt(_din));
    }

    /// <summary>The clock begins anew.</summary>
    public static void Reset()
    {
        _last.Clear();
        (_lastOfAll, _din) = (0, 0);
    }
}
