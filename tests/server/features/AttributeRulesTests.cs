/*
 * Checks that raising an attribute takes its price and tells the client, and that a refused raise
 * leaves the player as he was. Each test gives coins on the server, sends one request and looks at
 * the messages that came back. The refused cases also enter a second time and compare the whole
 * player info with the first.
 */
namespace Kestrune.Tests.Server;

public class AttributeRulesTests : RuleTest
{
    [Fact]
    public async Task An_attribute_is_paid_before_it_is_answered()
    {
        await using var client = await Enter();
        Server.Act(client, player => player.Give(ItemId.Coin, 15));

        var reply = await client.Ask<S2CAttrLevelUp>(Game.CharacterAttrLevelUp, new C2SAttrLevelUp { AttrKey = "attack" });
        // The first raise leads to level 2. It costs 10 of the 15 coins, which leaves the 5 seen
        // in the profile below.
        Assert.Equal(("attack", 2, 12L), (reply.AttrKey, reply.NewLevel, reply.AddAttrs.Attack));
        // The profile with the new coins must arrive before the answer.
        Assert.Equal([Game.PlayerInfoUpdate, Game.CharacterAttrLevelUp], client.Codes.TakeLast(2));

        // Only what changed: the client takes every field that is present.
        var profile = client.Last<S2CUpdatePlayer>(Game.PlayerInfoUpdate).PlayerInfo;
        // Compares the whole message, so any further field that was filled in would fail the test.
        Assert.Equal(new PlayerInfo { PlayerId = client.Account.PlayerId, Coin = "5" }, profile);
    }

    /// <summary>
    /// The 5 coins given below are too few for the price of 10. The other keys are refused for
    /// reasons of their own, and an empty key gets a tip too.
    /// </summary>
    [Theory]
    [InlineData("attack", nameof(Tip.NotEnoughCoins))]
    [InlineData("doubleHitRate", nameof(Tip.Locked))]
    [InlineData("critDamage", nameof(Tip.NotFulfilled))]
    [InlineData("", nameof(Tip.NotFulfilled))]
    public async Task A_refused_level_up_changes_nothing(string key, string tip)
    {
        await using var client = await Enter();
        Server.Act(client, player => player.Give(ItemId.Coin, 5));
        var before = client.Last<S2CPlayerInfo>(Game.GtPlayerInfo);

        var reply = await client.Ask<S2CAttrLevelUp>(Game.CharacterAttrLevelUp, new C2SAttrLevelUp { AttrKey = key });
        // A refusal still gets its normal answer, with only the key filled in; the reason comes as
        // a separate tip.
        Assert.Equal(new S2CAttrLevelUp { AttrKey = key }, reply);
        Assert.Equal(Enum.Parse<Tip>(tip), (Tip)client.Last<S2CTips>(Game.TipsInfo).TipsId);

        await using var again = await Enter();
        // The first info was sent before the coins were given, so they are written in by hand.
        // Everything else must be equal.
        before.PlayerInfo.Coin = "5";
        Assert.Equal(before, again.Last<S2CPlayerInfo>(Game.GtPlayerInfo));
    }
}
