/*
 * Feeds server messages straight into the client's managers with Receive and checks the state and
 * the events that come out. Each test plays the server itself: Own delivers a full login message
 * for the player, and later messages are laid over it. The managers are singletons reached through
 * Ins, and the constructor touches both before a test sends anything. Listeners have to be added
 * before the message whose events they are to record.
 */
namespace Kestrune.Tests.Client.Player;

public class PlayerMgrTests : ClientTest
{
    private const int Pickaxe = 90015, Bomb = 90016, CritRate = 7;

    private static PlayerMgr Player => PlayerMgr.Ins;

    public PlayerMgrTests() => _ = (PlayerMgr.Ins, ItemMgr.Ins);

    private static void Own(string coins) => Receive(Game.GtPlayerInfo, new S2CPlayerInfo
    {
        PlayerInfo = new PlayerInfo { PlayerId = 7, Coin = coins, Diamond = 3, Name = "甲", HideCharge = false },
        AttrsLevel = new AttrsLevel { CritRateLevel = 1, CritRateUpCost = "10", AttrSet = new AttrSet { CritRate = 100 } },
    });

    [Fact]
    public void An_update_changes_only_what_it_carries()
    {
        int refreshes = 0;
        EventDispatcher.AddEventListener(EventID.ROLE_REFRESH, () => refreshes++);
        // An update that comes before any full player message is dropped: no refresh is raised and
        // PlayerInfo stays null.
        Receive(Game.PlayerInfoUpdate, new S2CUpdatePlayer { PlayerInfo = new PlayerInfo { PlayerId = 7, Coin = "1" } });
        Assert.Equal((0, null), (refreshes, Player.PlayerInfo));

        Own("5");
        Receive(Game.PlayerInfoUpdate,
            new S2CUpdatePlayer { PlayerInfo = new PlayerInfo { PlayerId = 7, Coin = "60", HideCharge = true } });
        // Two refreshes are one from Own and one from the update. Diamond and Name were left out
        // of the update and keep 3 and the old name. HideCharge was sent as true but still reads
        // false, so it is not taken from an update.
        Assert.Equal((2, 60, 3, "甲", false), (refreshes, (int)Player.GetCoinCountBigInt(), (int)Player.DiamonCount,
            Player.PlayerInfo!.PlayerInfo.Name, Player.HideCharge));
    }

    [Fact]
    public void Coins_have_no_upper_end()
    {
        // This is 10^24, far beyond a long (about 9.2 * 10^18), so a balance must stay a
        // BigInteger. The three checks try one below, exactly equal and one above; equal is
        // enough.
        Own("1000000000000000000000000");
        Assert.True(Player.EnoughCoin("999999999999999999999999"));
        Assert.True(Player.EnoughCoin("1000000000000000000000000"));
        Assert.False(Player.EnoughCoin("1000000000000000000000001"));
        Assert.Equal("1H", Player.GetCoinCountForDisplay());
    }

    [Fact]
    public void A_level_up_brings_a_new_total_and_a_refusal_nothing()
    {
        Own("5");
        List<string> heard = [];
        EventDispatcher.AddEventListener<string, int, string>(EventID.ATTR_LEVEL_UP,
            (key, level, cost) => heard.Add($"{key} {level} {cost}"));
        EventDispatcher.AddEventListener<string>(EventID.ATTR_LEVEL_UP_CROWD, key => heard.Add($"{key} waits"));

        // Two calls with no reply between them leave a single "waits" in the list checked at the
        // end, so the second call does not start another request.
        Player.ReqPlayerUpAttr("critRate");
        Player.ReqPlayerUpAttr("critRate");
        // A refusal has no NewLevel and an empty AttrSet. Taken at its word it would wipe the
        // bonus, so the old 100 must stay while CurState returns to 0.
        Receive(Game.CharacterAttrLevelUp, new S2CAttrLevelUp { AttrKey = "critRate", AddAttrs = new AttrSet() });
        Assert.Equal((0, 100), (Player.CurState, (int)Player.Attrs[CritRate]));

        // AddAttrs holds the new total, not an increase: 100 followed by 150 reads as 150, not
        // 250.
        Receive(Game.CharacterAttrLevelUp, new S2CAttrLevelUp
        {
            AttrKey = "critRate", NewLevel = 2,
            AddAttrs = new AttrSet { CritRate = 150 }, NextLevelCost = "MAX"
        });
        Assert.Equal(150, Player.GetLevelAttrByAttrKey("critRate", out int level, out string cost));
        Assert.Equal((2, "MAX"), (level, cost));
        Assert.Equal(["critRate waits", "critRate 2 MAX"], heard);
        // No message named moveSpeed, and its level reads as 1.
        Assert.Equal(1, Player.GetAttrLevelByAttrKey("moveSpeed"));
    }

    [Fact]
    public void Items_are_replaced_at_login_and_then_counted_anew()
    {
        List<(int, long, long)> changes = [];
        EventDispatcher.AddEventListener<int, long, long>(EventID.ITEM_CHANGE, (id, old, now) => changes.Add((id, old, now)));
        CommonItem Item(int id, long count) => new() { ItemConfigId = id, Count = count };

        // The login list raises no change events. Bomb with a count of 0 gets no entry, and of the
        // two Pickaxe entries the later one, 5, stands, as the old value in the next step shows.
        Receive(Game.ItemInfoList, new S2CItemList { Items = { Item(Pickaxe, 3), Item(Bomb, 0), Item(Pickaxe, 5) } });
        Assert.Empty(changes);
        Assert.Equal([Pickaxe], ItemMgr.Ins.Items.Keys);

        // Counts here are absolute. An unchanged 5 is still reported as (5, 5), a missing item
        // starts from 0, and a count of 0 makes GetCount read 0.
        Receive(Game.ItemCommonUpdate, new S2CUpdateItem { UpdateItems = { Item(Pickaxe, 5), Item(Bomb, 2), Item(Pickaxe, 0) } });
        Assert.Equal([(Pickaxe, 5, 5), (Bomb, 0, 2), (Pickaxe, 5, 0)], changes);
        Assert.Equal((0, 2), (ItemMgr.Ins.GetCount(Pickaxe), ItemMgr.Ins.GetCount(Bomb)));
    }
}
