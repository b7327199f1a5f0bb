namespace Kestrune.Engine;

/// <summary>Plays clips over each other, all at its own volume.</summary>
public sealed class AudioSource
{
    public float Volume { get; set; } = 1;

    /// <param name="share">Of the source's volume.</param>
    public IVoice? PlayOneShot(AudioClip clip, float share = 1) => Audio.Play(clip, Volume * share);
}
