/*
 * Starts, prolongs and levels up blessings, whose attributes count only while they run. A request
 * goes through Receive, which settles who pays, while the card renews ended blessings through
 * RenewByCard at login, after a purchase and when the module opens. Both ways end in Activate, the
 * one place that moves the end time and the experience. The state is kept in the player's
 * Blessings, and the durations and values come from the row of the current level.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Three blessings that last a while and grow with use. The day's free use, the card or an advert pays.</summary>
internal sealed class BlessingRules : Feature
{
    private const int FreeUsesADay = 1;

    /// <summary>The card pays no sooner than this before the end, or one could ask one's way to the highest level.</summary>
    private const int RenewalSeconds = 60;

    public BlessingRules(Rulebook rules) : base(rules)
    {
        AtLogin(player => RenewByCard(player));
        Lists(Game.BlessingInfo, All);
        OnNewDay(BeginAnew);
        OnOpen(ModuleId.Blessings, StartCard);
        // Runs after the product is delivered, so a card that was just bought takes effect at
        // once.
        OnPurchase(StartCard);
        On<C2SBlessingInfo>(Game.BlessingInfo, (player, _) => All(player));
        On<C2SBlessingReceive>(Game.BlessingReceive, Receive);
        Grants(AttrSource.Blessings, Attributes);
    }

    private IEnumerable<int> Ids => Tables.Get<BlessingListConfigTable>().Rows.Select(row => row.TypeId);

    private static bool HasCard(Player player) => player.Count(ItemId.BlessingCard) > 0;

    private S2CBlessingReceive Receive(Player player, C2SBlessingReceive request)
    {
        int id = request.ConfigId;
        player.Require(ModuleId.Blessings);
        Refusal.Unless(Ids.Contains(id));

        var blessing = player.Get<Blessings>().Of(id);
        // A free use is taken before card or advert. With the card, a blessing that ends at 1000
        // is answered unchanged at 930, as 1000 > 990, but renewed at 940.
        if (blessing.FreeUses == 0)
        {
            if (!HasCard(player)) AdvertRules.Spend(player, BlessingListConfigTable.AdvertOf(id));
            else if (blessing.EndTime > Clock.Now + RenewalSeconds) return Received(player, id);
        }
        Activate(player, id);
        return Received(player, id);
    }

    private void Activate(Player player, int id)
    {
        var blessing = player.Get<Blessings>().Of(id);
        // Read before the level can rise, so this use still lasts as long as the old level grants.
        var row = RowOf(id, blessing);
        // A renewal by the card takes a remaining free use, too.
        if (blessing.FreeUses > 0) blessing.FreeUses--;
        // Time left is kept: with 600 to add at 100, an end at 160 becomes 760, and one at 50
        // becomes 700.
        blessing.EndTime = Math.Max(Clock.Now, blessing.EndTime) + row.During;
        // A row whose exp is 0 ends the growth, and uses are then no longer counted.
        if (row.exp > 0 && ++blessing.Exp >= row.exp) (blessing.Level, blessing.Exp) = (blessing.Level + 1, 0);
        player.Report(Goal.BlessingsReceived);
    }

    /// <summary>Answers with those that it renewed.</summary>
    private List<int> RenewByCard(Player player)
    {
        if (!HasCard(player) || !player.IsOpen(ModuleId.Blessings)) return [];
        // Collected before the first activation: a lazy query would find these running again when
        // the caller reads it.
        List<int> over = [.. Ids.Where(id => !IsRunning(player.Get<Blessings>().Of(id)))];
        foreach (int id in over) Activate(player, id);
        return over;
    }

    /// <summary>The list tells of the card, but only an activation restarts a countdown that has ended on the client.</summary>
    private void StartCard(Player player)
    {
        foreach (int id in RenewByCard(player)) player.Push(Game.BlessingReceive, Received(player, id));
        player.Resend(Game.BlessingInfo);
    }

    private void BeginAnew(Player player)
    {
        // Set and not added, so unused free uses do not pile up over the days.
        foreach (int id in Ids) player.Get<Blessings>().Of(id).FreeUses = FreeUsesADay;
        player.Resend(Game.BlessingInfo);
    }

    private bool IsRunning(Blessings.Blessing blessing) => blessing.EndTime > Clock.ClientNow;

    private BlessingLevelConfig RowOf(int id, Blessings.Blessing blessing) =>
        Tables.Get<BlessingLevelConfigTable>().GetConfig(id, blessing.Level);

    private S2CBlessingInfo All(Player player) => new()
    {
        BlessingDtos = { Ids.Select(id => player.Get<Blessings>().Of(id).ToMessage(id)) },
        Attrs = Attributes(player),
        Privilege = HasCard(player),
    };

    private S2CBlessingReceive Received(Player player, int id) =>
        new() { BlessingDto = player.Get<Blessings>().Of(id).ToMessage(id), Attrs = Attributes(player) };

    /// <summary>
    /// Sums all running blessings, so a reply about a single one still carries the whole bonus.
    /// </summary>
    private AttrSet Attributes(Player player) => AttrSet.Sum(
        from blessing in player.Get<Blessings>().ById
        where IsRunning(blessing.Value)
        let row = RowOf(blessing.Key, blessing.Value)
        select (row.AttributeId, row.Value));
}
