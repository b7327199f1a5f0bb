namespace Kestrune.Client;

/// <summary>How a view answers a tap: with a request that is waited for, or with the reason against it.</summary>
internal static class Asking
{
    private const int WaitSeconds = 3;

    /// <param name="waits">False where a held button must stay within reach.</param>
    public static void Send(Action request, bool waits = true, int sound = SoundId.Click)
    {
        // Before the request: a manager that refuses it closes the view again.
        if (waits) UIRoot.ShowUI<WaitingUIView>(WaitSeconds);
        request();
        SoundMgr.Ins.PlayByAudioId(sound);
    }

    public static void Refuse(string reason)
    {
        UIRoot.ShowUI<FlyTipsUIView>(reason);
        SoundMgr.Ins.PlayByAudioId(SoundId.Refuse);
    }

    /// <summary>Whether nothing speaks against a tap; if something does, it is refused for that.</summary>
    public static bool Allows(string? objection)
    {
        if (objection != null) Refuse(objection);
        return objection == null;
    }

    public static void Answered() => UIRoot.CloseSingleUI<WaitingUIView>(true);

    /// <summary>Whether a reply's code is a yes. A no ends the wait and shows its tip.</summary>
    public static bool IsGranted(int code)
    {
        if (code == 0) return true;
        Answered();
        CommonMgr.Ins.OpenTips(code);
        return false;
    }

    /// <summary>A grey button still takes taps, and says why it can't.</summary>
    public static void ShowUsable(this AnimatedButton button, bool usable)
    {
        if (usable) SpriteUtil.RevertFromGrayImage(button.GameObject, true);
        else SpriteUtil.SetToGrayImage(button.GameObject, true);
    }
}
