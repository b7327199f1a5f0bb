namespace Kestrune.Network;

/// <summary>What the player sees of a link that opens, is lost or does not come back.</summary>
internal static class LinkNotices
{
    private const string Title = "网络提示";
    private const int LongestWaiting = 30;  // seconds

    /// <summary>From the loss to the return: a tap in between would be dropped without a word.</summary>
    public static void Wait() => Asking.Wait(LongestWaiting);

    public static void AskWhetherToTryOn(Action tryOnceMore, Action leave)
    {
        if (StageManager.Ins.IsAtLogin) UIRoot.ShowTipsBox(Title, "网络连接失败,将重新登录", OkBoxType.OK, leave, null);
        else UIRoot.ShowTipsBox(Title, "网络链接已断网，请检查网络。是否重新连接？", OkBoxType.OK_CANCEL, tryOnceMore, leave);
    }

    /// <summary>The server no longer knows his session.</summary>
    public static void TellRefusal(Action leave) =>
        UIRoot.ShowTipsBox(Title, "网络尝试连接失败,将回到登陆界面重新登录", OkBoxType.OK, leave, null);
}
