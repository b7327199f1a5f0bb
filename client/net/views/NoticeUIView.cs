using System.Numerics;

namespace Kestrune.Client;

public sealed class NoticeUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public FlagButton CloseBtn = null!;
    public NoticeItem noticeItem = null!;
}

/// <summary>The game notice that came with the login.</summary>
public sealed class NoticeUIView : BaseUI<NoticeUIBingding>
{
    protected override string _resKey => "UIAssets/Notice/NoticeUIView";

    protected override void AddEvent() => Listen(_uib.CloseBtn.onClick, (_, _) => Shrink(_uib.window));

    protected override void Open(object[] args)
    {
        LoginMgr login = LoginMgr.Ins;
        _uib.noticeItem.ShowNotice(login.Title ?? "", login.SmallTitle ?? "", login.NoticeContent ?? "", login.ImgUrl ?? "");
        Grow(_uib.window);
    }
}

/// <summary>Title, picture and text of a notice, one below the other.</summary>
public sealed class NoticeItem : UIParts
{
    /// <summary>Nobody reads more, and to set millions of letters would stop the program.</summary>
    private const int LongestText = 10_000;

    private string _imgUrl = "";

    public Text titleTxt = null!, noticeTxt = null!;
    public Image noticeImg = null!;

    public void ShowNotice(string title, string smallTitle, string content, string imgUrl)
    {
        titleTxt.Content = Shortened(title);
        noticeTxt.Content = Shortened(content);
        noticeImg.GameObject.SetActive(false);
        _imgUrl = imgUrl;
        if (imgUrl.Length == 0) return;
        Http.GetOutside(imgUrl, body =>
        {
            // The window may have gone, or show another notice by now.
            if (!this.Exists() || imgUrl != _imgUrl) return;
            if (body == null) LogUtil.Error("公告图片下载失败！：" + imgUrl);
            else if (Picture.FromPixels(imgUrl, body) is not { } picture) LogUtil.Error("公告下载内容不是图片！：" + imgUrl);
            else ShowPicture(picture);
        });
    }

    private static string Shortened(string text) => text.Length <= LongestText ? text : text[..LongestText] + "…";

    private void ShowPicture(Picture picture)
    {
        noticeImg.GameObject.SetActive(true);
        noticeImg.Sprite = new Sprite(picture);
        // As large as it was made, unless that is wider than the window.
        float scale = Math.Min(1, Rect.Width / picture.Width);
        noticeImg.Rect.Size = new Vector2(picture.Width, picture.Height) * scale;
    }
}
