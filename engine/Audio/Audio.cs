namespace Kestrune.Engine;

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
