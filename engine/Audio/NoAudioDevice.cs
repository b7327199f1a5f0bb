namespace Kestrune.Engine;

/// <summary>Plays nothing, for tests and headless fights.</summary>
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
