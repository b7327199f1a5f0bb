using Kestrune.Client;
using Kestrune.Engine;

namespace Kestrune.Desktop;

/// <summary>Plays the first steps in the real window, as a new player would, and looks at the result.</summary>
internal static class SelfCheck
{
    private const double Patience = 60;

    public static int Run(Window window)
    {
        var errors = new List<string>();
        Log.Written += (level, line) =>
        {
            if (level == LogLevel.Error) errors.Add(line);
        };

        bool Until(string what, Func<bool> condition)
        {
            double end = Time.UnscaledNow + Patience;
            window.Run(() => !condition() && Time.UnscaledNow < end);
            Console.WriteLine($"  {(condition() ? "ok  " : "FAIL")} {what}");
            return condition();
        }

        bool passed = Until("the login screen can be tapped", () => LoginMgr.Ins.HasGameNotice && TcpNetworkMgr.Ins.IsDisconnect)
            && Until("a tap leads into the game", () =>
            {
                if (StageManager.Ins.GetCurStage()?.Name() == "MainStage") return true;
                if (TcpNetworkMgr.Ins.IsDisconnect) LoginMgr.Ins.StartGame();
                return false;
            });
        foreach (string error in errors) Console.WriteLine($"  logged: {error}");
        return passed && errors.Count == 0 ? 0 : 1;
    }
}
