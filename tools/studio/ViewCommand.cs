using Kestrune.Engine;

namespace Kestrune.Studio;

/// <summary>Shows one template alone in a window nobody sees, and saves a picture of it.</summary>
internal static class ViewCommand
{
    public const string Usage = "view TEMPLATE out.png [--height 1280] [--seconds 0.5]    one template alone (needs a display)";

    public static int Run(string[] args)
    {
        if (args.Length < 2) return 2;
        // The client's widgets are elements of templates, too.
        NodeTypes.AddAssembly(typeof(Client.UIRoot).Assembly);
        int height = (int)Option(args, "--height", 1280);
        using var window = new Window("studio", hidden: true, 720, height);
        Textures.Use(window);

        Template template = Templates.Read(args[0]);
        GameObject canvas = GameObject.NewRect("Canvas");
        canvas.AddComponent<Canvas>();
        bool isWorld = !template.Root.IsRect;
        if (isWorld)
        {
            var camera = new GameObject("Camera");
            camera.Transform.LocalPosition = new System.Numerics.Vector3(0, 0, -10);
            camera.AddComponent<Camera>();
        }
        else
        {
            var ground = GameObject.NewRect("Ground", canvas.Transform);
            ground.Rect.Stretch();
            ground.AddComponent<Image>().Color = Color.Parse("#6aa9d6");
        }
        template.Instantiate(isWorld ? null : canvas.Transform);

        // Pictures are made in the background; a screenshot waits for the last of them.
        int frames = (int)(Option(args, "--seconds", 0.5f) * 60);
        for (int frame = 0; frame < frames || Sprites.Pending > 0 && frame < 2000; frame++) window.Frame(1 / 60f);
        window.Frame(0);
        window.SaveScreenshot(args[1]);
        return 0;
    }

    private static float Option(string[] args, string name, float otherwise)
    {
        int at = Array.IndexOf(args, name);
        return at < 0 || at + 1 >= args.Length ? otherwise : float.Parse(args[at + 1]);
    }
}
