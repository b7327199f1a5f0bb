using Kestrune.Data;
using Kestrune.Protocol;
using static Kestrune.Data.WeekSignInConfigTable;

namespace Kestrune.Server;

/// <summary>Seven rewards in turn, one for each day on which the player comes. A missed day costs nothing.</summary>
internal sealed class SignInRules : Feature
{
    public SignInRules(Rulebook rules) : base(rules)
    {
        // Also while the gate is shut: the client keeps it for the moment in which it opens.
        Lists(Game.WeekSignInInfo, Week);
        OnNewDay(player => player.Resend(Game.WeekSignInInfo));
        On<C2SWeekSignReward>(Game.WeekSignInReward, Claim, refused: _ => new S2CWeekSignReward());
    }

    private bool IsDue(SignIn signIn) => signIn.LastDay < Clock.Today;

    private S2CWeekSignInfo Week(Player player)
    {
        var signIn = player.Get<SignIn>();
        int today = IsDue(signIn) ? signIn.Next : signIn.Taken;
        int Status(int day) => day > today ? Later : day == today && IsDue(signIn) ? Due : Taken;
        var days = Enumerable.Range(1, Days).Select(day => new WeekSignDto { ConfigId = day, Status = Status(day) });
        return new S2CWeekSignInfo { WeekSignDtos = { days } };
    }

    private S2CWeekSignReward Claim(Player player, C2SWeekSignReward request)
    {
        player.Require(ModuleId.SignIn);
        var signIn = player.Get<SignIn>();
        Refusal.Unless(IsDue(signIn), Tip.AlreadyTaken);
        Refusal.Unless(request.ConfigId == signIn.Next, Tip.NotFulfilled);
        (signIn.Taken, signIn.LastDay) = (signIn.Next, Clock.Today);

        var row = Tables.Get<WeekSignInConfigTable>().GetConfigItemById(signIn.Taken)!;
        return new S2CWeekSignReward { Rewards = { player.Give(row.ItemID, row.Value) } };
    }
}
