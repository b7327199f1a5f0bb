namespace Kestrune.Engine;

/// <summary>Reads templates, figures and pictures on a thread of its own, so that the frame which first needs one finds it there.</summary>
public static class ReadAhead
{
    private static Thread? _reader;

    /// <summary>Once for the program. All components must be known by then.</summary>
    public static void Begin()
    {
        _reader = new Thread(ReadAll) { IsBackground = true, Name = nameof(ReadAhead) };
        _reader.Start();
    }

    public static bool IsBusy => _reader is { IsAlive: true };

    private static void ReadAll()
    {
        var pictures = new List<string>();
        foreach (string key in Templates.Keys) Try(() => pictures.AddRange(PicturesOf(Templates.ReadAndKeep(key).Root)));
        foreach (string key in Cast.Library.Keys) Try(() => Cast.Library.Find(key));
        foreach (string key in Sprites.Library.IconKeys) pictures.Add(key);
        foreach (string key in pictures) Try(() => Sprites.FindPicture(key));
    }

    private static IEnumerable<string> PicturesOf(TemplateNode node) => node.Components
        .SelectMany(component => component.Settings)
        .Where(setting => setting.Name.Equals(nameof(Image.Picture), StringComparison.OrdinalIgnoreCase))
        .Select(setting => setting.Value).OfType<string>()
        .Concat(node.Children.SelectMany(PicturesOf));

    private static void Try(Action read)
    {
        try { read(); }
        catch (Exception)
        {
            // Whoever really needs it meets the same fault, and tells of it.
        }
    }
}
