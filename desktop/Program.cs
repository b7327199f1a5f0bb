using Kestrune.Client;
using Kestrune.Engine;

using var window = new Window("Kestrune");
Textures.Use(window);
Audio.Device = window;
AppLauncher.Start();

// For checks that look at the running game: save a picture after some seconds, then leave.
int shot = Array.IndexOf(args, "--screenshot");
if (shot >= 0)
{
    double until = args.Length > shot + 2 ? double.Parse(args[shot + 2]) : 3;
    window.Run(() => Time.UnscaledNow < until);
    window.SaveScreenshot(args[shot + 1]);
}
else
{
    window.Run();
}
