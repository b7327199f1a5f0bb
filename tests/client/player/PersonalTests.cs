/*
 * Compares what the player's panel, the top bar and the attribute cards show with what the server
 * holds. Driver.Read fetches the server's figures, TextOf and Sight read the screen, and
 * Driver.Settle lets a request and its answer pass between the two. The fight is held before
 * figures are compared, since both sides must stay still between the two reads.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Player;

using Heroes = Kestrune.Server.Heroes;
using Treasures = Kestrune.Server.Treasures;

/// <summary>The player's own figures: what he buys with coins, and the panel that tells how far he has come.</summary>
public class PersonalTests : GameTest
{
    [Fact]
    public void The_panel_tells_how_far_he_has_come_and_each_button_opens_its_own_window()
    {
        EnterGame(Sample.Week);
        HoldFight();
        (BigInteger coins, BigInteger diamonds) = Driver.Read(player => (player.Count(ItemId.Coin), player.Count(ItemId.Diamond)));
        Assert.Equal((AttrUtil.Short(coins), AttrUtil.Short(diamonds)), (TextOf("playerCoin"), TextOf("playerDiamond")));
        Tap("OpenPersonal");
        // The order of these five is that of the rows on the panel, because the lists are compared
        // place by place.
        string[] record = Driver.Read(player => new[]
        {
            $"{player.Get<Heroes>().Owned.Count}/{HeroListConfigTable.Ins.GetConfigItemCount()}",
            $"{player.Get<Supplies>().Levels.Count}/{SuppliesDetailConfigTable.Ins.GetConfigItemCount()}",
            $"{player.Get<Treasures>().Levels.Count}/{StarTreasuresDetailConfigTable.Ins.GetConfigItemCount()}",
            $"{player.Get<Pit>().Depth}m",
            $"{player.Get<Dungeons>().Of(DungeonConfigTable.Zombie).BestLevel}",
        });
        // The first row is skipped, as it has no counterpart in the list above.
        Assert.Equal(record, Sight.All("InfoItems/infoProgress").Skip(1).Select(Sight.TextOf));
        Assert.Equal((LoginMgr.Ins.RoleId, $"LV.{HeroMgr.Ins.GetHeroTotalLevel()}"), (TextOf("playerIdTxt"), TextOf("playerLevelTxt")));

        foreach ((string button, string window) in new[]
        {
            ("公告", nameof(NoticeUIView)), ("设置", nameof(GameSettingUIView)), ("礼包码", nameof(GiftCodeUIViewUIView)),
        })
        {
            // The path begins with the panel, so a button of the same name elsewhere isn't tapped.
            // Escape then closes the window before the next button is tried.
            Tap($"PersonalUIView/{button}");
            Assert.True(Sees(window), button);
            Hands.Press(Key.Escape);
        }
    }

    [Fact]
    public void The_bar_shows_at_once_who_leads_and_how_far_the_heroes_have_grown()
    {
        EnterGame(Sample.Week);
        HoldFight();
        int level = int.Parse(TextOf("playerLevel")), rank = HeroMgr.Ins.GetHeroTotalLevel();
        HeroMgr.Ins.ReqHeroStrength(HeroMgr.Ins.Dresses, stones: 80);
        Driver.Settle();
        Assert.True(HeroMgr.Ins.GetHeroTotalLevel() > rank);
        // Growth is compared and not the level itself: if the heroes gain 5 levels together, the
        // number on the bar must rise by 5 as well.
        Assert.Equal(HeroMgr.Ins.GetHeroTotalLevel() - rank, int.Parse(TextOf("playerLevel")) - level);

        // Picks a hero that is owned but not in use. First throws if there is none, so the sample
        // player needs at least two.
        int other = Driver.Read(player => player.Get<Heroes>().Owned.Keys.First(id => id != player.Get<Heroes>().InUse));
        HeroMgr.Ins.ReqHeroPuton(other);
        Driver.Settle();
        Assert.Equal(ItemConfigTable.Ins.GetItemIcon(other), Sight.Find("playerIcon").GetComponent<IconImage>()!.Picture);
    }

    [Fact]
    public void Each_card_buys_a_level_of_its_own_attribute_for_the_price_it_shows()
    {
        (string Card, string Key)[] cards =
        [
            ("attackItem", "attack"), ("hpItem", "hp"), ("restoreHpItem", "restoreHp"), ("atkSpeedItem", "atkSpeed"),
            ("critRateItem", "critRate"), ("critDamageItem", "critDmgPercent"), ("doubleHitRateItem", "doubleHitRate"),
            ("tripleHitRateItem", "tripleHitRate"),
        ];
        EnterGame();
        OnServer(player =>
        {
            // An attribute with a gate opens at a given level of another one. Setting that other
            // one a level lower, say to 99 for a gate at 100, means that one purchase opens it.
            // The order of the cards therefore matters.
            foreach ((_, string key) in cards)
                if (InitConfigTable.Ins.GetAttrUnlock(key) is var (gate, level)) player.Get<AttributeLevels>().Levels[gate] = level - 1;
            // Far more than the eight purchases can cost, so none of them fails for lack of coins.
            player.Give(ItemId.Coin, BigInteger.Pow(10, 30));
        });
        Restart();
        HoldFight();
        // The last two open with the level that is bought just before.
        foreach ((string card, string key) in cards)
        {
            (string price, string title) = (TextOf($"{card}/upCostValue"), TextOf($"{card}/attrName"));
            (int level, BigInteger coins) = (Level(key), PlayerMgr.Ins.GetCoinCountBigInt());
            // Price, title, level and coins were read before the tap, since the purchase changes
            // them.
            Tap(card);
            // The coins that have gone are shortened like the price on the card, so the two texts
            // can be compared directly.
            Assert.Equal((level + 1, price), (Level(key), AttrUtil.Short(coins - PlayerMgr.Ins.GetCoinCountBigInt())));
            Assert.Equal(($"Lv.{level + 1}", AttributeDescConfigTable.Ins.GetAttrCNNameByKeyName(key)), (TextOf($"{card}/level"), title));
        }

        // Asks the server, not the client. An attribute without an entry counts as level 1.
        int Level(string key) => Driver.Read(player => player.Get<AttributeLevels>().Levels.GetValueOrDefault(key, 1));
    }
}
