namespace Kestrune.Engine;

/// <summary>What can play clips.</summary>
public interface IAudioDevice
{
    /// <summary>Starts a clip from its file. Effects may overlap with themselves; music is read while it plays.</summary>
    IVoice? Play(string path, float volume, bool loop, bool music);

    /// <summary>Feeds what is playing; once a frame.</summary>
    void Update();
}
