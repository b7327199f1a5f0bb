using System.Numerics;
using Google.Protobuf;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>
/// The rules of one feature. Its constructor states which requests it answers and what it does at login and on a new day;
/// the <see cref="Session"/> sees to the rest: an act is stored before anyone hears of it, and a refused one leaves no trace.
/// </summary>
internal abstract class Feature(Rulebook rules)
{
    public delegate IMessage? Answer<TRequest>(Player player, TRequest request);

    protected ConfigTables Tables => rules.Tables;
    protected GameClock Clock => rules.Clock;

    /// <summary>
    /// Answers a request. No answer sends no reply: the client takes almost any reply as success, so a refusal is a tip alone.
    /// Where the client waits for a reply all the same, <paramref name="refused"/> makes the one that it reads as a no.
    /// </summary>
    protected void On<TRequest>(Game code, Answer<TRequest> answer, Func<TRequest, IMessage>? refused = null)
        where TRequest : IMessage<TRequest>, new()
    {
        var parser = new MessageParser<TRequest>(() => new TRequest());
        rules.Requests.Add(code, message =>
        {
            var request = parser.ParseFrom(message);
            return new Request(player => answer(player, request), () => refused?.Invoke(request));
        });
    }

    /// <summary>The place to push everything the player owns of this feature: the client builds its first screen from it.</summary>
    protected void AtLogin(Action<Player> act) => rules.Login += act;

    /// <summary>Runs once after each daily reset, at the latest before the next request or login is answered.</summary>
    protected void OnNewDay(Action<Player> act) => rules.NewDay += act;

    /// <summary>Runs every few seconds while the player is in the game, first some seconds after entering.</summary>
    protected void OnHeartbeat(Action<Player> act) => rules.Heartbeat += act;

    /// <summary>Items of this category are not counted in the bag: they are handed to this feature.</summary>
    protected void Keeps(int itemCategory, Action<Player, int, int> keep) => rules.Keepers.Add(itemCategory, keep);

    /// <summary>What a payment for this product gives.</summary>
    protected void Sells(int chargeId, Action<Player> deliver) => rules.Products.Add(chargeId, deliver);

    /// <summary>Takes the number and the secret of an order that the payment service reports as paid.</summary>
    protected void OnPayment(Action<Player, string, string> act) => rules.Payment += act;

    /// <summary>Lets a play tester do something by an act's name, with the parameters of the address.</summary>
    protected void OnGm(string act, GmAct run) => rules.GmActs.Add(act, run);

    /// <summary>The attributes that this feature gives the player's party.</summary>
    protected void Grants(Func<Player, AttrSet> attributes) => rules.Attributes.Add(attributes);

    /// <summary>What all features together make of a bonus, per 10000: one that gives 20 % makes 12000.</summary>
    protected BigInteger Multiplier(Player player, int attributeId)
    {
        BigInteger product = 10000;
        foreach (var attributes in rules.Attributes)
        {
            var field = AttrSet.Descriptor.FindFieldByNumber(attributeId).Accessor;
            product = product * (10000 + Convert.ToInt64(field.GetValue(attributes(player)))) / 10000;
        }
        return product;
    }
}

/// <summary>An act of a play tester; <paramref name="parameter"/> gives the address's parameters by name.</summary>
internal delegate void GmAct(Player player, Func<string, string?> parameter);

/// <summary>A decoded request: what answers it, and the reply to a refused one.</summary>
internal sealed record Request(Func<Player, IMessage?> Answer, Func<IMessage?> Refused);
