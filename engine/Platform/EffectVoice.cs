using Raylib_cs;

namespace Kestrune.Engine;

/// <summary>One playing of a clip; others of the same clip share its samples.</summary>
internal sealed class EffectVoice : IVoice
{
    private readonly Sound _sound;
    private readonly bool _loop;
    private bool _over;

    public EffectVoice(Sound sound, float volume, bool loop)
    {
        (_sound, _loop) = (sound, loop);
        Volume = volume;
        Raylib.PlaySound(sound);
    }

    public float Volume { get; set { field = value; if (!_over) Raylib.SetSoundVolume(_sound, value); } }
    public bool IsPlaying => !_over;
    public void Stop() => _over = true;

    public bool KeepPlaying()
    {
        if (_over) return false;
        if (Raylib.IsSoundPlaying(_sound)) return true;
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
