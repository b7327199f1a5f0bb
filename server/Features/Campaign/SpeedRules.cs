using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The faster fight that an advert pays for.</summary>
internal sealed class SpeedRules : Feature
{
    private const int Seconds = 30 * 60;

    public SpeedRules(Rulebook rules) : base(rules)
    {
        AtLogin(player =>
        {
            if (Left(player) > 0) player.Push(Game.StageRefreshFightSpeedUp, Remaining(player));
        });
        On<C2SFightSpeedUp>(Game.StageFightSpeedUp, Begin, refused: _ => new S2CFightSpeedUp());
        On<C2SRefreshFightSpeedUp>(Game.StageRefreshFightSpeedUp, (player, _) => Remaining(player));
    }

    private S2CFightSpeedUp Begin(Player player, C2SFightSpeedUp request)
    {
        AdvertRules.Spend(player, AdvertId.FasterFight);
        player.Get<SpeedUp>().Start = Clock.Now;
        return new S2CFightSpeedUp { Success = true, Duration = Seconds, StartTime = Clock.Now };
    }

    private S2CRefreshFightSpeedUp Remaining(Player player) =>
        new() { Duration = Left(player), StartTime = player.Get<SpeedUp>().Start };

    /// <summary>
    /// A start that lies ahead is from before the clock was set back. Put right by some minutes, it costs nobody his faster fight, but
    /// one of another day is over; it would else last for as long as that.
    /// </summary>
    private int Left(Player player)
    {
        int left = player.Get<SpeedUp>().Start + Seconds - Clock.Now;
        return left <= 2 * Seconds ? Math.Clamp(left, 0, Seconds) : 0;
    }
}
