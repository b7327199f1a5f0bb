using MessagePack;

namespace Kestrune.Data;

/// <summary>Mails that the server writes.</summary>
[MessagePackObject(true)]
public sealed class MailConfig : IConfig
{
    public int TypeId;
    public string MailTopic;
    public string MailDetail;  // "0": nothing to read, only a reward
    public int During;  // days it is kept
    public int IsAd;    // 1: a mail without text is claimed with an advert

    public int GetKey() => TypeId;
}

public sealed class MailConfigTable : BaseConfigTable<MailConfigTable, MailConfig>
{
    /// <summary>In place of a mail's id: claims all that need no advert.</summary>
    public const long AllMails = -1;

    /// <summary>Such a mail has nothing to read, and is gone once it is claimed.</summary>
    public static bool IsClaimOnly(string text) => text is "" or "0";
}
