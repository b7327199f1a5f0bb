using Raylib_cs;

namespace Kestrune.Engine;

/// <summary>A piece of music, read from its file while it plays.</summary>
internal sealed class MusicVoice : IVoice
{
    private readonly Music _stream;
    private bool _over;

    public MusicVoice(string path, float volume, bool loop)
    {
        _stream = Raylib.LoadMusicStream(path);
        _stream.Looping = loop;
        Volume = volume;
        Raylib.PlayMusicStream(_stream);
    }

    public float Volume { get; set { field = value; if (!_over) Raylib.SetMusicVolume(_stream, value); } }
    public bool IsPlaying => !_over;
    public void Stop() => _over = true;

    public bool KeepPlaying()
    {
        if (_over) return false;
        Raylib.UpdateMusicStream(_stream);
        return Raylib.IsMusicStreamPlaying(_stream);
    }

    public void Free()
    {
        _over = true;
        Raylib.UnloadMusicStream(_stream);
    }
}
