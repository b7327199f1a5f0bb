namespace Kestrune.Engine;

/// <summary>One sound that is playing.</summary>
public interface IVoice
{
    float Volume { get; set; }
    bool IsPlaying { get; }
    void Stop();
}

public interface IAudioDevice
{
    /// <summary>Starts a clip from its file. Effects may overlap with themselves; music is read while it plays.</summary>
    IVoice? Play(string path, float volume, bool loop, bool music);

    /// <summary>Feeds what is playing; once a frame.</summary>
    void Update();
}

public sealed class NoAudioDevice : IAudioDevice
{
    public IVoice? Play(string path, float volume, bool loop, bool music) => new Silence(loop);
    public void Update() { }

    /// <summary>A loop plays until it is stopped, anything else is over at once.</summary>
    private sealed class Silence(bool loop) : IVoice
    {
        public float Volume { get; set; } = 1;
        public bool IsPlaying { get; private set; } = loop;
        public void Stop() => IsPlaying = false;
    }
}

/// <summary>Plays clips by key.</summary>
public static class Audio
{
    private static readonly Dictionary<string, string> _paths = [];

    public static IAudioDevice Device { get; set; } = new NoAudioDevice();

    /// <summary>The voice, or none when there is no such clip.</summary>
    public static IVoice? Play(string key, float volume = 1, bool loop = false, bool music = false)
    {
        if (!_paths.TryGetValue(key, out string? path))
        {
            path = Assets.FindRaw(key);
            if (path == null)
            {
                Log.Error($"There is no sound {key}");
                return null;
            }
            _paths[key] = path;
        }
        return Device.Play(path, volume, loop, music);
    }
}
