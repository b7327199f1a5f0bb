using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>One mail. It keeps its own words, so that it outlives a change of the row it was made from.</summary>
internal sealed class Letter
{
    public long Id;
    public int ConfigId;
    public string Title = "", Text = "";
    public string[] Rewards = [];  // "item_count"
    public bool IsAd;
    public int State;
    public long Sent, Expires;  // seconds

    internal bool IsClaimOnly => MailConfigTable.IsClaimOnly(Text);
    internal bool NeedsAdvert => IsAd && IsClaimOnly;
    internal bool HasReward => Rewards.Length > 0 && State != MailState.Claimed;
    internal bool IsDone => State != MailState.New && !HasReward;
    internal IEnumerable<ShowItem> Items => ItemText.Parse(Rewards);

    public PBMailDto ToMessage() => new()
    {
        MailId = Id,
        ConfigId = ConfigId,
        Title = Title,
        Content = Text,
        Rewards = { Items },
        IsAd = IsAd,
        State = State,
        CreateTime = Sent * TimeSpan.MillisecondsPerSecond,
        ExpireTime = Expires * TimeSpan.MillisecondsPerSecond,
    };
}
