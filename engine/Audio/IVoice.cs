namespace Kestrune.Engine;

/// <summary>One sound that is playing.</summary>
public interface IVoice
{
    float Volume { get; set; }
    bool IsPlaying { get; }
    void Stop();
}
