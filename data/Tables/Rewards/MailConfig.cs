using MessagePack;

namespace Kestrune.Data;

/// <summary>Mails that the server writes.</summary>
[MessagePackObject(true)]
public sealed class MailConfig : IConfig
{
    public int TypeId;
    public string MailTopic;
    public string MailDetail;
    public int During;  // days it is kept
    public int IsAd;

    public int GetKey() => TypeId;
}

public sealed class MailConfigTable : BaseConfigTable<MailConfigTable, MailConfig>;
