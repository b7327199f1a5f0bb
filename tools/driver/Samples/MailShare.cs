/*
 * Marks the letters already in the mailbox as claimed, except the claim-only ones, then adds three
 * new letters through a local function.
 */
namespace Kestrune.Driver;

/// <summary>Beside the advert mail of the day: the welcome letter, long claimed, and mails of every other kind.</summary>
internal sealed class MailShare : SampleShare
{
    protected override void Add(Player player, Sample sample)
    {
        var mailbox = player.Get<Mailbox>();
        // Has to run before the new letters are written, or it could claim those too.
        foreach (var welcome in mailbox.Letters.Where(letter => !letter.IsClaimOnly)) welcome.State = MailState.Claimed;

        Write("旅途小贴士", "打不过首领的时候，不妨歇一歇。\n\n队伍会继续攒下金币，回来再强化，也许就轻松过关了。", days: 12);
        Write("商队的谢礼", "0", days: 1, $"{ItemId.ExpStone}_{sample.Pick(week: 20, top: 9999)}");
        Write("来自风车村的感谢信", "多亏了你们，村口的怪物再也不敢来了。\n\n这是大家凑的一点心意，请一定收下！", days: 6, $"{ItemId.TalentPoint}_15");

        // Each reward is an item id and a count joined by an underscore; without any, the array is
        // empty.
        void Write(string title, string text, int days, params string[] rewards) => mailbox.Add(new Letter
        {
            Title = title,
            Text = text,
            Rewards = rewards,
            Sent = player.Clock.Now,
            Expires = player.Clock.Now + days * TimeSpan.SecondsPerDay,
        });
    }
}
