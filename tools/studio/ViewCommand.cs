/*
 * Takes one picture of whatever the given name stands for. A name known to Views is opened in a
 * full game as the sample player, and any other is read as a template and set up without one. From
 * there both ways are the same: tap the parts asked for, let time pass, save.
 */
namespace Kestrune.Studio;

/// <summary>Saves a picture of one template alone, or of one view as a sample player meets it.</summary>
internal static class ViewCommand
{
    public const string Usage = "view TEMPLATE|VIEW out.png [--player week] [--size 720x1280] [--seconds 0.5] [--tap PART,...]";

    public static int Run(Arguments arguments)
    {
        (Sample sample, var size) = (arguments.Player(), arguments.Size());
        float seconds = arguments.Option("--seconds", 0.5f);
        string[] taps = arguments.Option("--tap")?.Split(',') ?? [];
        if (arguments.Words is not [var name, var file]) throw new UsageException(Usage);

        using var photographer = new Photographer(size);
        // Null is no error here; it selects the template way for the rest of the method.
        Type? view = Views.Named(name);
        using GameDriver? game = view == null ? null : new GameDriver();
        game?.Enter(sample);
        if (game != null) game.Open(view!);
        else ShowTemplate(name);

        // The bare driver is made only after ShowTemplate has prepared the launcher and put the
        // template up.
        ScreenDriver hands = game ?? new ScreenDriver();
        foreach (string part in taps) hands.Tap(part);
        // Runs after the taps, so the picture shows what they led to.
        hands.Play(seconds);
        photographer.Save(file);
        return 0;
    }

    private static void ShowTemplate(string key)
    {
        AppLauncher.Prepare();
        ConfigMgr.LoadBuilt();
        Template template = Templates.Read(key);
        // A template with a rect is laid out on a canvas; one without stands in the world and
        // needs the camera below to be seen.
        if (template.Root.IsRect)
        {
            GameObject shown = template.Instantiate(MakeGround());
            if (template.Root.Extra.ContainsKey("layer")) shown.Rect.Stretch(); // a view fills its layer
            return;
        }
        var camera = new GameObject("Camera");
        // Moved back along z, since the template is instantiated without a parent and the camera
        // must not sit at the origin with it.
        camera.Transform.LocalPosition = new System.Numerics.Vector3(0, 0, -10);
        camera.AddComponent<Camera>();
        template.Instantiate();
    }

    private static Transform MakeGround()
    {
        GameObject canvas = GameObject.NewRect("Canvas");
        canvas.AddComponent<Canvas>().Order = -1;
        // Made before the template is added to the same canvas, so it comes first among the
        // children and lies behind.
        GameObject ground = GameObject.NewRect("Ground", canvas.Transform);
        ground.Rect.Stretch();
        ground.AddComponent<Image>().Color = Color.Parse("#6aa9d6");
        return canvas.Transform;
    }
}
