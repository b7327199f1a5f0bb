using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Engine;

namespace Kestrune.Tests.Client;

/// <summary>A scene with the client's widgets, the real tables, and a device that writes down what would sound.</summary>
public abstract class ClientTest : SceneTest
{
    private static readonly Lazy<bool> _tables = new(() =>
    {
        NodeTypes.AddAssembly(typeof(UIRoot).Assembly);
        ConfigMgr.LoadBuilt();
        LoginUIView.ConfigIsInit = true;
        return true;
    });

    protected ClientTest()
    {
        _ = _tables.Value;
        AppLauncher.Reset();
        Screen.Resize(720, 1280);
        PlayerPrefs.Open(null);
        Audio.Device = Sound;
    }

    internal RecordingAudio Sound { get; } = new();

    /// <summary>One element as a template would hold it.</summary>
    protected GameObject Make(string element) => Templates.Parse(element).Instantiate(Canvas.Transform);

    /// <summary>An open view's part.</summary>
    protected static T Part<T>(UIContainer view, string name) where T : class => view.transform!.Find(name)!.GetComponent<T>()!;

    internal sealed class RecordingAudio : IAudioDevice
    {
        public List<string> Played { get; } = [];
        public List<Voice> Voices { get; } = [];

        public IVoice Play(string path, float volume, bool loop, bool music)
        {
            Played.Add(Path.GetFileNameWithoutExtension(path));
            Voices.Add(new Voice { Volume = volume });
            return Voices[^1];
        }

        public void Update() { }

        public sealed class Voice : IVoice
        {
            public float Volume { get; set; }
            public bool IsPlaying { get; private set; } = true;
            public void Stop() => IsPlaying = false;
        }
    }
}
