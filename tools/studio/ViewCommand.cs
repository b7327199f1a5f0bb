using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Engine;

namespace Kestrune.Studio;

/// <summary>Shows one template, or one view with its class at work, in a window nobody sees, and saves a picture of it.</summary>
internal static class ViewCommand
{
    public const string Usage = """
        view TEMPLATE out.png [--height 1280] [--seconds 0.5] [--tap NAME,...]   one template alone; taps these parts first
          view VIEWCLASS out.png [...] [--args ARGUMENT...]    a view as the game opens it, with its sample arguments unless
                                                               others are given (both need a display)
        """;

    public static int Run(string[] args)
    {
        if (args.Length < 2) return 2;
        // The client's widgets are elements of templates, too.
        NodeTypes.AddAssembly(typeof(UIRoot).Assembly);
        using var window = new Window("studio", hidden: true, 720, (int)Option(args, "--height", 1280));
        Textures.Use(window);
        ConfigMgr.LoadBuilt();

        GameObject canvas = GameObject.NewRect("Canvas");
        canvas.AddComponent<Canvas>().Order = -1;
        if (typeof(UIRoot).Assembly.GetTypes().FirstOrDefault(t => t.Name == args[0] && t.IsSubclassOf(typeof(UIContainer))) is { } view)
        {
            AddGround(canvas);
            int from = Array.IndexOf(args, "--args");
            var shown = (UIContainer)Activator.CreateInstance(view)!;
            shown.Show(from < 0 ? shown.SampleArgs : [.. args[(from + 1)..].Select(ToValue)]);
        }
        else
        {
            ShowTemplate(Templates.Read(args[0]), canvas);
        }

        float seconds = Option(args, "--seconds", 0.5f);
        Play(window, seconds);
        int tap = Array.IndexOf(args, "--tap");
        foreach (string name in tap < 0 ? [] : args[tap + 1].Split(','))
        {
            if (SceneTree.Find(name) is not { Transform: RectTransform part })
            {
                Console.Error.WriteLine($"nothing is called {name}");
                return 1;
            }
            PointerInput.Press(part.CanvasArea.Center);
            Play(window, 0.1f);
            PointerInput.Release(part.CanvasArea.Center);
            Play(window, seconds);
        }
        window.SaveScreenshot(args[1]);
        return 0;
    }

    /// <summary>Pictures are made in the background; a screenshot waits for the last of them.</summary>
    private static void Play(Window window, float seconds)
    {
        for (int frame = 0; frame < seconds * 60 || Sprites.Pending > 0 && frame < 2000; frame++) window.Frame(1 / 60f);
        window.Frame(0);
    }

    private static void ShowTemplate(Template template, GameObject canvas)
    {
        if (template.Root.IsRect)
        {
            AddGround(canvas);
            GameObject shown = template.Instantiate(canvas.Transform);
            if (template.Root.Extra.ContainsKey("layer")) shown.Rect.Stretch(); // a view fills its layer
            return;
        }
        var camera = new GameObject("Camera");
        camera.Transform.LocalPosition = new System.Numerics.Vector3(0, 0, -10);
        camera.AddComponent<Camera>();
        template.Instantiate();
    }

    private static void AddGround(GameObject canvas)
    {
        var ground = GameObject.NewRect("Ground", canvas.Transform);
        ground.Rect.Stretch();
        ground.AddComponent<Image>().Color = Color.Parse("#6aa9d6");
    }

    /// <summary>Numbers, truths and members such as OkBoxType.OK_CANCEL come as what they are, anything else as text.</summary>
    private static object ToValue(string text)
    {
        if (int.TryParse(text, out int number)) return number;
        if (bool.TryParse(text, out bool truth)) return truth;
        string[] parts = text.Split('.');
        if (parts.Length == 2 && typeof(UIRoot).Assembly.GetTypes().FirstOrDefault(t => t.IsEnum && t.Name == parts[0]) is { } type
            && Enum.TryParse(type, parts[1], out object? member)) return member;
        return text;
    }

    private static float Option(string[] args, string name, float otherwise)
    {
        int at = Array.IndexOf(args, name);
        return at < 0 || at + 1 >= args.Length ? otherwise : float.Parse(args[at + 1]);
    }
}
