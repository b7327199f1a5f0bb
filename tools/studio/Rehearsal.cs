using Kestrune.GamePlay;
using Kestrune.Protocol;

namespace Kestrune.Studio;

/// <summary>A fight without a server that takes the same course every time, for the commands that show one.</summary>
internal static class Rehearsal
{
    private const float Frame = 1 / 60f;

    public static (int Width, int Height) Size => (720, 1280);

    public static void Begin(GameModeBase mode, AttrSet attributes, int[] companions, int? hero = null)
    {
        Chance.Seed(1);
        PracticeFight.Start(mode, attributes, companions);
        if (hero is { } id) PracticeFight.GiveHero(id);
        while (GameRules.GameMode == null) Play(Frame);
    }

    /// <summary>Makes room for the next.</summary>
    public static void End() => AppLauncher.Reset();

    /// <summary>Shows what <paramref name="begin"/> starts, until the window is closed.</summary>
    public static void Watch(string title, Action begin)
    {
        using var window = new Window(title, hidden: false, Size.Width, Size.Height);
        Textures.Use(window.DrawDevice);
        Audio.Device = window.AudioDevice;
        begin();
        window.Run();
    }

    public static void Play(float seconds)
    {
        for (int frames = (int)MathF.Round(seconds / Frame); frames > 0; frames--) MainLoop.StepUnseen(Frame);
    }
}
