namespace Kestrune.Client;

/// <summary>How a view answers a tap: with a request that is waited for, or with the reason against it.</summary>
internal static class Asking
{
    /// <summary>For what the server does not answer alone, or nobody may tap past.</summary>
    public const int LongWait = 10;

    /// <summary>By then a line that brings nothing is known to be lost.</summary>
    public const int LongestStall = 20;

    private const int WaitSeconds = 3;

    /// <param name="waits">False where a held button must stay within reach.</param>
    public static void Send(Action request, bool waits = true, int sound = SoundId.Click)
    {
        // Before the request: a manager that refuses it closes the view again.
        if (waits) Wait();
        request();
        SoundMgr.Ins.PlayByAudioId(sound);
    }

    /// <summary>Takes no taps until <see cref="Answered"/>, or for so many seconds.</summary>
    public static void Wait(int seconds = WaitSeconds) => UIRoot.ShowUI<WaitingUIView>(seconds);

    /// <summary>A flying message, without a sound of its own.</summary>
    public static void Tell(string text) => UIRoot.ShowUI<FlyTipsUIView>(text);

    /// <summary>A held button that is refused has no more to ask for: it would be told so ten times a second.</summary>
    public static void Refuse(string reason)
    {
        PointerInput.LetGo();
        Tell(reason);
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
}
