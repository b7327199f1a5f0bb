using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The club membership and what it brings every day.</summary>
internal sealed class MemberRules : Feature
{
    public MemberRules(Rulebook rules) : base(rules)
    {
        Sells(ChargeConfigTable.ClubMembership, player => player.Profile.IsMember = true, onSale: player => !player.Profile.IsMember);

        // Not at login: the reward would pop up before there is a screen to see it on.
        OnHeartbeat(GiveDailyReward);
    }

    private void GiveDailyReward(Player player)
    {
        if (!player.Profile.IsMember || player.Get<Membership>().RewardDay >= Clock.Today) return;

        player.Get<Membership>().RewardDay = Clock.Today;
        var reward = player.Give(Constants.GetText(ConstantId.MemberDailyReward));
        player.Push(Game.PlayerMemberDailyReward, new S2CMemberDailyReward { MemberReward = { reward } });
    }
}
