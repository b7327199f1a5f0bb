/*
 * Sells league goods through two shops that share Offer for the listing and Trade for the
 * purchase. Both keep a count of purchases by goods id in the player's LeagueStock. The daily shop
 * draws its shelf by weight when the league opens, on each new day and on a paid refresh; the
 * season shop draws nothing and finds its single offer from the table and the heroes he owns. Its
 * counts are cleared with the new week.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Where league gear is spent: goods that are drawn each day, and one offer a season.</summary>
internal sealed class LeagueShopRules : Feature
{
    public LeagueShopRules(Rulebook rules) : base(rules)
    {
        var daily = new DailyShop(Tables, Chance);
        Runs(daily);
        Runs(new SeasonShop(Tables));
        // BeginDay skips players whose league is closed, so the opening itself has to fill the
        // first shelf.
        OnOpen(ModuleId.League, daily.BeginDay);
        OnNewDay(daily.BeginDay);
        OnNewWeek(player => player.Get<LeagueStock>().Season.Clear());
    }

    private static ShopDto Offer(int shopId, IEnumerable<(int Id, int Bought)> goods) => new()
    {
        ShopId = shopId,
        Commodities = { goods.Select(it => new CommodityDto { CommodityId = it.Id, Purchased = it.Bought }) },
    };

    private static List<ShowItem> Trade(Player player, Dictionary<int, int> bought, ILeagueGoods goods)
    {
        // The number includes this purchase: with a limit of 2 and 2 already bought it is 3, and
        // he is refused before he pays.
        int times = bought[goods.GetKey()] = bought.GetValueOrDefault(goods.GetKey()) + 1;
        Refusal.Unless(times <= goods.Terms().Limit, Tip.SoldOut);
        player.Pay(goods.Terms().Price);
        return player.Give(goods.Terms().Item);
    }

    private sealed class DailyShop(ConfigTables tables, Random chance) : Shop(Shops.LeagueDaily, ModuleId.League)
    {
        private RankingMatchShopItemConfigTable Goods => tables.Get<RankingMatchShopItemConfigTable>();

        public void BeginDay(Player player)
        {
            if (!player.IsOpen(Module)) return;
            player.Get<LeagueStock>().Refreshes = 0;
            Restock(player);
        }

        public override ShopDto List(Player player)
        {
            var stock = player.Get<LeagueStock>();
            // Goods that have left the table since the draw are not shown. The order is by id, not
            // by draw.
            ShopDto shop = Offer(Id, stock.Daily.Keys.Where(Goods.ContainKey).Order().Select(id => (id, stock.Daily[id])));
            shop.RefreshCount = stock.Refreshes;
            return shop;
        }

        public override List<ShowItem> Sell(Player player, int commodityId) =>
            Trade(player, player.Get<LeagueStock>().Daily, Goods.Find(commodityId)!);

        public override void Refresh(Player player)
        {
            List<int> prices = tables.Constants.GetListValue(ConstantId.LeagueRefreshPrices, ',');
            // The price goes by the refreshes made before this one, so the first of the day is
            // looked up with 0.
            player.Pay(ItemId.Diamond, Leagues.Price(prices, player.Get<LeagueStock>().Refreshes++));
            Restock(player);
        }

        private void Restock(Player player)
        {
            // The shelf and the stock are one dictionary, so what is added below is stored at
            // once. Every count starts at 0, which gives fresh limits after a refresh.
            Dictionary<int, int> shelf = player.Get<LeagueStock>().Daily = [];
            // Evaluated anew for each draw, so a row already on the shelf cannot come up twice.
            // The smaller of the two counts ends the loop before a short table runs out of rows.
            var left = Goods.Rows.Where(row => !shelf.ContainsKey(row.TypeId));
            while (shelf.Count < Math.Min(Leagues.DailyGoods, Goods.Rows.Count))
                shelf.Add(chance.Pick(left, row => row.Weight).TypeId, 0);
        }
    }

    private sealed class SeasonShop(ConfigTables tables) : Shop(Shops.LeagueSeason, ModuleId.League)
    {
        private RankingMatchSeasonShopConfigTable Goods => tables.Get<RankingMatchSeasonShopConfigTable>();

        /// <summary>A hero stays, sold out, for the season in which he was bought; then the next row takes his place.</summary>
        public override ShopDto List(Player player)
        {
            Dictionary<int, int> bought = player.Get<LeagueStock>().Season;
            var heroes = player.Get<Heroes>().Owned;
            // The first row in table order that he bought this season or whose hero he lacks. If
            // he owns the heroes of rows 1 and 2 but bought only 2 this season, row 2 is shown
            // with its count. If no row fits, the offer is empty.
            return Offer(Id, Goods.Rows
                .Where(row => bought.ContainsKey(row.TypeId) || !heroes.ContainsKey(PairText.First(row.Item).Id))
                .Take(1).Select(row => (row.TypeId, bought.GetValueOrDefault(row.TypeId))));
        }

        public override List<ShowItem> Sell(Player player, int commodityId) =>
            Trade(player, player.Get<LeagueStock>().Season, Goods.Find(commodityId)!);
    }
}
