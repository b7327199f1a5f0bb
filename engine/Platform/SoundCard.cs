using Raylib_cs;

namespace Kestrune.Engine;

/// <summary>Plays through the machine's speakers; where it has none, nothing plays.</summary>
internal sealed class SoundCard : IAudioDevice, IDisposable
{
    /// <summary>
    /// Music is fed once a frame with this many samples, 0.7 s. By itself the library takes a thirtieth of a second, and each
    /// longer frame was a gap. Effects do not wait for it: they lie in memory whole.
    /// </summary>
    private const int MusicAhead = 32768;

    private readonly Dictionary<string, Sound> _sounds = [];
    private readonly List<EffectVoice> _effects = [];
    private readonly List<MusicVoice> _music = [];
    private readonly bool _hasSound;

    public SoundCard(bool silent)
    {
        if (!silent && MayExist()) Raylib.InitAudioDevice();
        _hasSound = Raylib.IsAudioDeviceReady();
        Raylib.SetAudioStreamBufferSizeDefault(MusicAhead);
    }

    /// <summary>Looking for one where none is fills the terminal with complaints of the system's sound library.</summary>
    private static bool MayExist() => !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd")
        || Environment.GetEnvironmentVariable("PULSE_SERVER") != null
        || File.Exists($"{Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR")}/pulse/native");

    public IVoice? Play(string path, float volume, bool loop, bool music)
    {
        if (!_hasSound) return null;
        if (music)
        {
            var voice = new MusicVoice(path, volume, loop);
            _music.Add(voice);
            return voice;
        }
        if (!_sounds.TryGetValue(path, out Sound sound)) _sounds[path] = sound = Raylib.LoadSound(path);
        var effect = new EffectVoice(Raylib.LoadSoundAlias(sound), volume, loop);
        _effects.Add(effect);
        return effect;
    }

    public void Update()
    {
        for (int i = _effects.Count - 1; i >= 0; i--)
        {
            if (_effects[i].KeepPlaying()) continue;
            _effects[i].Free();
            _effects.RemoveAt(i);
        }
        for (int i = _music.Count - 1; i >= 0; i--)
        {
            if (_music[i].KeepPlaying()) continue;
            _music[i].Free();
            _music.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        foreach (EffectVoice voice in _effects) voice.Free();
        foreach (MusicVoice voice in _music) voice.Free();
        foreach (Sound sound in _sounds.Values) Raylib.UnloadSound(sound);
        if (_hasSound) Raylib.CloseAudioDevice();
    }
}
