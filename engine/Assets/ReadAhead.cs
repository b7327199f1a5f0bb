using System.Reflection;
using System.Runtime.CompilerServices;

namespace Kestrune.Engine;

/// <summary>
/// Reads templates, figures and pictures on a thread of its own, and makes code ready to run, so that the frame which first needs
/// one finds it there.
/// </summary>
public static class ReadAhead
{
    private static Thread? _reader;

    /// <summary>Once for the program. All components must be known by then.</summary>
    /// <param name="views">The classes whose code runs when a window opens, beside the components.</param>
    public static void Begin(Type views)
    {
        _reader = new Thread(() => Try(() => ReadAll(views))) { IsBackground = true, Name = nameof(ReadAhead) };
        _reader.Start();
    }

    public static bool IsBusy => _reader is { IsAlive: true };

    private static void ReadAll(Type views)
    {
        var pictures = new List<string>();
        foreach (string key in Templates.Keys) Try(() => pictures.AddRange(PicturesOf(Templates.ReadAndKeep(key).Root)));
        foreach (string key in Cast.Library.Keys) Try(() => Cast.Library.Find(key));
        pictures.AddRange(Sprites.Library.IconKeys);
        foreach (string key in pictures) Try(() => Sprites.FindPicture(key));
        foreach (Type type in typeof(Component).Assembly.GetTypes().Concat(views.Assembly.GetTypes()))
            if (type.IsSubclassOf(views) || type.IsSubclassOf(typeof(Component))) Try(() => Prepare(type));
    }

    /// <summary>Even code that was compiled ahead looks up its types at the first call, and some is compiled only then.</summary>
    private static void Prepare(Type type)
    {
        const BindingFlags own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static
            | BindingFlags.Public | BindingFlags.NonPublic;
        foreach (MethodInfo method in type.GetMethods(own))
            if (!method.IsAbstract && !method.ContainsGenericParameters) RuntimeHelpers.PrepareMethod(method.MethodHandle);
        // Its lambdas and routines.
        foreach (Type nested in type.GetNestedTypes(own)) Prepare(nested);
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
