/*
 * Watches for the key in each update and saves the picture in a routine, which ends with a tip
 * naming the path or the failure.
 */
using System.Globalization;
using Kestrune.Client;
using Kestrune.Engine;

namespace Kestrune.Desktop;

/// <summary>F12 saves what the window shows among the player's pictures.</summary>
internal sealed class ScreenshotKey : Component
{
    public Window? Window { get; set; }

    protected override void Update()
    {
        if (Keyboard.WasPressed(Key.F12)) StartRoutine(Save());
    }

    private IEnumerator<Wait> Save()
    {
        yield return Wait.FrameEnd;
        // DoNotVerify gives the path even where the folder is missing; CreateDirectory then makes
        // it.
        string pictures = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify);
        string folder = Path.Combine(pictures, "Kestrune");
        // Milliseconds keep quick presses apart: 14:07:09.042 becomes "14-07-09-042", without
        // colons, which some file systems refuse.
        string path = Path.Combine(folder, DateTime.Now.ToString("yyyy-MM-dd HH-mm-ss-fff", CultureInfo.InvariantCulture) + ".png");
        string tip = $"截图已保存：{path}";
        try
        {
            Directory.CreateDirectory(folder);
            Window?.SaveScreenshot(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn(e.Message);
            tip = "截图保存失败";
        }
        // Shown after the capture, so the tip is not in its own picture.
        UIRoot.ShowUI<FlyTipsUIView>(tip);
    }
}
