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
        // About what a player has when he gets there.
        double blows = Math.Pow(1.19, stage - 1), body = Math.Pow(1.16, stage - 1);
        var attributes = new AttrSet
        {
            Attack = (long)(12 * blows), Hp = (long)(150 * body), RestoreHp = (long)(20 * body),
            AtkSpeed = 12000, CritRate = 1500, CritDmgPercent = 16000, DoubleHitRate = 500,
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
