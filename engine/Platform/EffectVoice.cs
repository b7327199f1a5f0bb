using Raylib_cs;

namespace Kestrune.Engine;

/// <summary>One playing of a clip; others of the same clip share its samples.</summary>
internal sealed class EffectVoice : IVoice
{
    /// <summary>
    /// How long after its end an effect that still plays is given up: a sound server that hangs or has gone takes none of it. They would
    /// pile up for hours, and all be heard at once when it is back.
    /// </summary>
    private const int Patience = 1000;

    private readonly Sound _sound;
    private readonly bool _loop;
    private readonly long _latestEnd;
    private bool _over;

    public EffectVoice(Sound sound, float volume, bool loop)
    {
        (_sound, _loop) = (sound, loop);
        _latestEnd = Environment.TickCount64 + 1000L * sound.FrameCount / sound.Stream.SampleRate + Patience;
        Volume = volume;
        Raylib.PlaySound(sound);
    }

    public float Volume { get; set { field = value; if (!_over) Raylib.SetSoundVolume(_sound, value); } }
    public bool IsPlaying => !_over;
    public void Stop() => _over = true;

    public bool KeepPlaying()
    {
        if (_over) return false;
        if (Raylib.IsSoundPlaying(_sound)) return _loop || Environment.TickCount64 < _latestEnd;
        if (!_loop) return false;
        Raylib.PlaySound(_sound);
        return true;
    }

    public void Free()
    {
        _over = true;
        Raylib.StopSound(_sound);
        Raylib.UnloadSoundAlias(_sound);
    }
}
