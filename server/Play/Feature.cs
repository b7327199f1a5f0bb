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
    protected InitConfigTable Constants => Tables.Constants;
    protected GameClock Clock => rules.Clock;

    /// <summary>The only source of chance for rules, so that a test can seed it.</summary>
    protected Random Chance => rules.Chance;

    // ---- Messages

    /// <summary>
    /// Answers a request. No answer sends no reply: the client takes almost any reply as success, so a refusal is a tip alone.
    /// Where the client waits for a reply all the same, <paramref name="refused"/> makes the one that it reads as a no.
    /// </summary>
    protected void On<TRequest>(Game code, Answer<TRequest> answer, Func<TRequest, IMessage>? refused = null)
        where TRequest : IMessage<TRequest>, new()
    {
        var parser = new MessageParser<TRequest>(() => new TRequest());
        rules.Requests.Add(code, (new TRequest().Descriptor, Decode));

        Request Decode(ReadOnlySpan<byte> message)
        {
            var request = parser.ParseFrom(message);
            return new Request(player => answer(player, request), () => refused?.Invoke(request));
        }
    }

    /// <summary>Takes a request that has no reply of its own: the client learns the outcome from what the act pushes.</summary>
    protected void OnAct<TRequest>(Game code, Action<Player, TRequest> act) where TRequest : IMessage<TRequest>, new() =>
        On<TRequest>(code, (player, request) =>
        {
            act(player, request);
            return null;
        });

    /// <summary>
    /// A message with all that the player owns of something. It is pushed at login, where the client builds its first screen from
    /// it, and after <see cref="Player.Resend"/>. Lists leave in the order in which they are stated.
    /// </summary>
    protected void Lists(Game code, Func<Player, IMessage> make)
    {
        rules.Lists.Add(code, make);
        AtLogin(player => player.Resend(code));
    }

    /// <summary>Lets a play tester do something by an act's name, with the parameters of the address.</summary>
    protected void OnGm(string act, GmAct run) => rules.GmActs.Add(act, run);

    // ---- Occasions

    /// <summary>Runs when the player enters, after a new day has begun and before the lists are made.</summary>
    protected void AtLogin(Action<Player> act) => rules.Login.Add(act);

    /// <summary>Runs once on each day of play, the first included, before any request of that day is answered.</summary>
    protected void OnNewDay(Action<Player> act) => rules.NewDay.Add(act);

    /// <summary>Runs before <see cref="OnNewDay"/> on the first day of play in a week, which begins on Monday.</summary>
    protected void OnNewWeek(Action<Player> act) => rules.NewWeek.Add(act);

    /// <summary>Runs every few seconds while the player is in the game, first some seconds after entering.</summary>
    protected void OnHeartbeat(Action<Player> act) => rules.Heartbeat.Add(act);

    /// <summary>Runs once in a player's life, in the act that opens the module.</summary>
    protected void OnOpen(int module, Action<Player> act) => rules.Openings.Add((module, act));

    /// <summary>
    /// Runs at login and at the end of every act that changed anything, within its transaction and perhaps more than once: the
    /// place to compare <see cref="Player.Progress"/> with what the client was last told.
    /// </summary>
    protected void AfterChange(Action<Player> act) => rules.Changed.Add(act);

    // ---- What other features ask of this one

    /// <summary>Answers a goal that is a state. The second argument is what the quest narrows it to, or 0.</summary>
    protected void Measures(Goal goal, Func<Player, int, long> measure) => rules.States.Add((goal, measure));

    /// <summary>Answers this feature's share of a goal, such as one category's items. A quest for any adds up all shares.</summary>
    protected void Measures(Goal goal, int of, Func<Player, long> measure) =>
        Measures(goal, (player, asked) => asked == 0 || asked == of ? measure(player) : 0);

    /// <summary>Tells when this feature's share of a count can never grow again. Once no share can, its quests count as met.</summary>
    protected void Exhausts(Goal goal, Func<Player, bool> isExhausted) => rules.Limits.Add((goal, isExhausted));

    /// <summary>Answers the gates of one type with the highest value that he meets, never less than the client would.</summary>
    protected void Reaches(ConditionTypes type, Func<Player, int> value) => rules.Standings.Add(type, value);

    /// <summary>The attributes that this system gives, as the client is told them: <see cref="Player.Bonus"/> reads them.</summary>
    protected void Grants(AttrSource source, Func<Player, AttrSet> attributes) => rules.Attributes.Add(source, attributes);

    /// <summary>States the quests of one source. Their progress, their messages and their claims need nothing more.</summary>
    protected void Offers(QuestList quests) => rules.QuestLists.Add(quests.Source, quests);

    /// <summary>States a shop. Its list, its purchases and its refresh need no messages of their own.</summary>
    protected void Runs(Shop shop) => rules.Shops.Add(shop.Id, shop);

    /// <summary>Items of this category are not counted in the bag.</summary>
    protected void Keeps(int itemCategory, IKeeper keeper) => rules.CategoryKeepers.Add(itemCategory, keeper);

    protected void KeepsItem(int itemId, IKeeper keeper) => rules.ItemKeepers.Add(itemId, keeper);

    // ---- Money

    /// <summary>What a payment for this product gives.</summary>
    /// <param name="onSale">Its limit, which is asked at the order and again at the payment.</param>
    protected void Sells(int chargeId, Action<Player> deliver, Func<Player, bool>? onSale = null) =>
        rules.Products.Add(chargeId, new Product(deliver, onSale ?? (_ => true)));

    /// <summary>Runs after any product was delivered.</summary>
    protected void OnPurchase(Action<Player> act) => rules.Purchased.Add(act);
}

/// <summary>An act of a play tester; <paramref name="parameter"/> gives the address's parameters by name.</summary>
internal delegate void GmAct(Player player, Func<string, string?> parameter);

/// <summary>A decoded request: what answers it, and the reply to a refused one.</summary>
internal sealed record Request(Func<Player, IMessage?> Answer, Func<IMessage?> Refused);
