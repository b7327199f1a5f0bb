using Raylib_cs;

namespace Kestrune.Engine;

/// <summary>Plays through the machine's speakers; where it has none, nothing plays.</summary>
internal sealed class SoundCard : IAudioDevice, IDisposable
{
    /// <summary>
    /// Music is fed once a frame with this many samples, 1.5 s. By itself the library takes a thirtieth of a second, and each
    /// longer frame was a gap; a window that nobody sees gets one a second. Effects do not wait for it: they lie in memory whole.
    /// </summary>
    private const int MusicAhead = 65536;

    /// <summary>
    /// The library waits without end for a sound server that hangs or has gone. The game does not: it begins without sound, which comes
    /// once the server answers, and ends without taking leave of it.
    /// </summary>
    private static readonly TimeSpan LongestClosing = TimeSpan.FromSeconds(1);

    private readonly Dictionary<string, Sound> _sounds = [];
    private readonly List<EffectVoice> _effects = [];
    private readonly List<MusicVoice> _music = [];
    private volatile bool _hasSound;

    public SoundCard(bool silent)
    {
        if (!silent && MayExist()) RunApart(Open);
    }

    /// <summary>Looking for one where none is fills the terminal with complaints of the system's sound library.</summary>
    private static bool MayExist() => !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd")
        || Environment.GetEnvironmentVariable("PULSE_SERVER") != null
        || File.Exists($"{Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR")}/pulse/native");

    private void Open()
    {
        Raylib.InitAudioDevice();
        Raylib.SetAudioStreamBufferSizeDefault(MusicAhead);
        _hasSound = Raylib.IsAudioDeviceReady();
    }

    /// <summary>On a thread of its own: those of the pool may all be busy while the game starts.</summary>
    private static Thread RunApart(Action call)
    {
        var thread = new Thread(call.Invoke) { IsBackground = true, Name = "sound" };
        thread.Start();
        return thread;
    }

    public IVoice? Play(string path, float volume, bool loop, bool music)
    {
        if (music)
        {
            var voice = new MusicVoice(path, volume, loop);
            _music.Add(voice);
            return voice;
        }
        if (!_hasSound) return null;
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
            // Music that is asked for before there is sound begins with it: the next piece may be hours away.
            if (_hasSound ? _music[i].KeepPlaying() : _music[i].IsPlaying) continue;
            _music[i].Free();
            _music.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        foreach (EffectVoice voice in _effects) voice.Free();
        foreach (MusicVoice voice in _music) voice.Free();
        foreach (Sound sound in _sounds.Values) Raylib.UnloadSound(sound);
        if (_hasSound) RunApart(Raylib.CloseAudioDevice).Join(LongestClosing);
    }
}
