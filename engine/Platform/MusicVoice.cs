using Raylib_cs;

namespace Kestrune.Engine;

/// <summary>A piece of music, read from its file while it plays. It can be made, and stopped, before there is any sound.</summary>
internal sealed class MusicVoice(string path, float volume, bool loop) : IVoice
{
    private Music? _stream;
    private bool _over;

    public float Volume
    {
        get;
        set
        {
            field = value;
            if (!_over && _stream is { } stream) Raylib.SetMusicVolume(stream, value);
        }
    } = volume;

    public bool IsPlaying => !_over;
    public void Stop() => _over = true;

    public bool KeepPlaying()
    {
        if (_over) return false;
        Music stream = _stream ??= Begin();
        Raylib.UpdateMusicStream(stream);
        return Raylib.IsMusicStreamPlaying(stream);
    }

    private Music Begin()
    {
        Music stream = Raylib.LoadMusicStream(path);
        stream.Looping = loop;
        Raylib.SetMusicVolume(stream, Volume);
        Raylib.PlayMusicStream(stream);
        return stream;
    }

    public void Free()
    {
        _over = true;
        if (_stream is { } stream) Raylib.UnloadMusicStream(stream);
    }
}
