using Kestrune.Client;
using Kestrune.Engine;
using Kestrune.GamePlay;
using Kestrune.Protocol;

namespace Kestrune.Studio;

/// <summary>Plays one wave of the campaign, in a window to watch or hidden for pictures.</summary>
internal static class FightCommand
{
    public const string Usage = "fight STAGE WAVE [out.png SECONDS...]    a wave of the campaign, such as 7 5; pictures at these moments";

    public static int Run(string[] args)
    {
        if (args.Length < 2 || !int.TryParse(args[0], out int stage) || !int.TryParse(args[1], out int wave)) return 2;
        bool hidden = args.Length > 2;
        using var window = new Window("fight", hidden, 720, 1280);
        Textures.Use(window);
        if (!hidden) Audio.Device = window;

        Chance.Seed(1);
        // About what a player has when he gets there; the first three chapters are the steep ones.
        double growth = Math.Pow(1.32, Math.Min(stage - 1, 14)) * Math.Pow(1.15, Math.Max(stage - 15, 0));
        var attributes = new AttrSet
        {
            Attack = (long)(10 * growth), Hp = (long)(100 * growth), RestoreHp = (long)(20 * growth),
            AtkSpeed = 10000 + Math.Min(stage * 300, 20000), CritRate = Math.Min(stage * 100, 10000), CritDmgPercent = 15000 + stage * 500,
        };
        PracticeFight.Start(new PracticeMode(MainStageMgr.firstStageId + stage - 1, wave), attributes, 40001, 40002, 40003, 40004, 40005);
        if (!hidden)
        {
            window.Run();
            return 0;
        }

        // The first frames only wait for their pictures.
        window.Frame(0.02f);
        window.Frame(0.02f);
        float now = 0;
        foreach (float moment in args[3..].Select(float.Parse))
        {
            for (; now < moment; now += 1 / 60f) window.Frame(1 / 60f);
            for (int i = 0; i < 2000 && (i < 3 || Sprites.Pending > 0); i++) window.Frame(0);
            window.SaveScreenshot(args.Length == 4 ? args[2] : Path.ChangeExtension(args[2], null) + $"-{moment}.png");
        }
        return 0;
    }
}
