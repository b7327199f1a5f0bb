using Kestrune.Driver;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Bot;

/// <summary>Which of the server's rules the bot has put to use.</summary>
public sealed class Requests
{
    /// <summary>What a free player has no use for in his first month.</summary>
    private static readonly (string Reason, Game[] Codes)[] Spared =
    [
        ("for those who pay", [Game.SdkChargeCreateDravokOrder, Game.ShopFirstChargeReward, Game.StageSweepDungeon]),
        ("he only ever replaces",
            [Game.EquipTakeoff, Game.CompanionTakeoff, Game.SkillTakeoff, Game.TreasureDemount, Game.StarUnsettleHero]),
        ("nobody has told him a code", [Game.PlayerRedeemCode]),
        ("these end while he is away", [Game.BlessingInfo, Game.StarProduceAccelerateFinish]),
        ("he merges all at once", [Game.EquipCompound, Game.CompanionCompound, Game.SkillCompound]),
    ];

    private readonly HashSet<Game> _sent = [];

    public Requests() => NetProxy.MessagePassed += (code, isSent) =>
    {
        if (isSent) _sent.Add((Game)code);
    };

    /// <summary>By the reason why he may leave them out; none for those that only this run did not come to.</summary>
    public ILookup<string?, Game> NeverSent(GameDriver game) => game.KnownRequests.Except(_sent).Order()
        .ToLookup(code => (string?)Spared.FirstOrDefault(group => group.Codes.Contains(code)).Reason);
}
