namespace Kestrune.Engine;

/// <summary>Finds clips by key and plays them.</summary>
public static class Audio
{
    private static readonly Dictionary<string, AudioClip> _clips = [];

    public static IAudioDevice Device { get; set; } = new NoAudioDevice();

    /// <summary>The clip of a key, or none when there is no such file.</summary>
    public static AudioClip? Find(string key)
    {
        if (_clips.TryGetValue(key, out AudioClip? clip)) return clip;
        if (Assets.FindRaw(key) is { } path) return _clips[key] = new AudioClip(path);
        Log.Error($"There is no sound {key}");
        return null;
    }

    /// <summary>The voice, or none where nothing can be heard.</summary>
    public static IVoice? Play(AudioClip clip, float volume = 1, bool loop = false, bool music = false) =>
        Device.Play(clip.Path, volume, loop, music);
}
