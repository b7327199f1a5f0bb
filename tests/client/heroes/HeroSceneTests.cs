/*
 * Plays the hero pages of the running client: the worn hero's page with its tabs, the roster,
 * levelling, stars, buying and taking over the fight. A test enters with a sample account, usually
 * holds the fight, opens the modules it needs, then taps by name and reads texts back from the
 * screen. Where a state would take long to reach, OnServer writes it into the server's player, and
 * Restart follows when the client has to load it anew. Steps within a test share one session, so
 * balances and open pages carry over.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Heroes;

public sealed class HeroSceneTests : GameTest
{
    private const int Kai = 100001, Tink = 100002, Pino = 100004, Bea = 100006;

    /// <summary>
    /// Read anew from the client's own count at each use, so an assertion sees what is left after
    /// the taps before it.
    /// </summary>
    private static long Stones => ItemMgr.Ins.GetCount(ItemId.ExpStone);

    /// <summary>
    /// The roster has its own module besides the hero tab; without it ChangeBtn answers with a tip
    /// and opens nothing.
    /// </summary>
    private void OpenRoster(Sample sample = Sample.New)
    {
        EnterGame(sample);
        HoldFight();
        OpenModule(ModuleId.HeroTab, ModuleId.HeroRoster);
        Tap("英雄");
        Tap("ChangeBtn");
    }

    [Fact]
    public void A_hero_who_joins_counts_in_the_level_at_once()
    {
        EnterGame();
        string before = TextOf("playerLevel");
        Give(100002, 1);
        // The player's level is the sum over his heroes: Kai's 1 and the newcomer's 1 make 2,
        // without a restart.
        Assert.Equal((1, 2), (int.Parse(before), int.Parse(TextOf("playerLevel"))));
    }

    [Fact]
    public void A_hero_shows_each_of_his_stars()
    {
        EnterGame();
        HoldFight();
        int most = HeroStarConfigTable.Ins.Rows.Count;
        // As many stars as the table has rows, which is the most a row of stars has to show.
        OnServer(player => player.Get<Kestrune.Server.Heroes>().Owned[Kai].Star = most);
        Restart();
        OpenModule(ModuleId.HeroTab);
        Tap("英雄");
        Assert.Equal(most, Lit("HeroUIView/StarRow"));
        Open<HeroStarupUIView>(Kai);
        Assert.Equal(most, Lit("HeroStarupUIView/StarRow"));

        // Counts by picture, since unlit stars are images as well. The list pattern skips images
        // with no picture name or an empty one.
        static int Lit(string row) => Sight.Below(Sight.Find(row)).Count(star =>
            star.GetComponent<Image>() is { Picture: [_, ..] picture } && picture.EndsWith("[common_ico_star]"));
    }

    [Fact]
    public void Each_entry_and_tab_leads_to_its_own_page()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Tap("英雄");
        Assert.Equal(("LV.64", 3), (TextOf("HeroUIView/LevelTxt"), Sight.Find("HeroUIView/StarRow").GetComponent<StarStrip>()!.Lit));
        foreach (var (entry, view) in new[] { ("WeaponBtn", "WeaponUIView"), ("ArmorBtn", "ArmorUIView"), ("RingBtn", "NecklaceUIView") })
        {
            Tap(entry);
            Assert.True(Sees(view), entry);
            Tap($"{view}/CloseBtn");
        }

        (string Tab, string Page)[] tabs =
        [
            ("supplies", "SuppliesUIView"), ("talent", "TalentUIView"), ("trait", "TraitsUIView"), ("skill", "SkillUIView"),
            ("hero", "HeroUIView"),
        ];
        // The hero tab comes last because its page is open from the start; tapping it first would
        // prove nothing. Comparing with a list of one page also shows that the page before has
        // closed.
        foreach (var (tab, page) in tabs)
        {
            Tap($"HeroMenuUIView/{tab}");
            Assert.Equal([page], tabs.Select(it => it.Page).Where(Sees));
        }
    }

    [Fact]
    public void Each_lock_falls_with_its_module_and_each_dot_shows_with_what_it_is_for()
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.HeroTab);
        Tap("英雄");
        (int Module, string Mark)[] locks =
        [
            (ModuleId.Weapons, "WeaponLock"), (ModuleId.Armour, "ArmorLock"), (ModuleId.Necklaces, "RingLock"),
            (ModuleId.HeroRoster, "ChangeLock"), (ModuleId.Skills, "skillLock"), (ModuleId.Supplies, "suppliesLock"),
            (ModuleId.Talents, "talentLock"), (ModuleId.Traits, "traitLock"),
        ];
        // Both sides keep the order of the table, so after the first module, Weapons, the seven
        // marks from ArmorLock on must still be seen, and after the eighth none.
        foreach ((int index, (int module, string _)) in locks.Index())
        {
            OpenModule(module);
            Assert.Equal(locks[(index + 1)..].Select(it => it.Mark), locks.Select(it => it.Mark).Where(Sees));
        }

        (int Item, string Mark)[] dots =
        [
            (10001, "WeaponReddot"), (20001, "ArmorReddot"), (30001, "RingReddot"), (70001, "skillReddot"),
            (ItemId.TalentPoint, "talentReddot"),
        ];
        // The dots add up, as no gift is used: after the second gift both WeaponReddot and
        // ArmorReddot show. The loop above has opened the modules first, so no lock stands before
        // a dot.
        foreach ((int index, (int item, string _)) in dots.Index())
        {
            Give(item, 5);
            Assert.Equal(dots[..(index + 1)].Select(it => it.Mark), dots.Select(it => it.Mark).Where(Sees));
        }
    }

    [Fact]
    public void The_panel_says_what_opens_an_entry_and_always_begins_with_the_effects()
    {
        EnterGame();
        OpenModule(ModuleId.HeroTab);
        Tap("英雄");
        Tap("ChangeBtn");
        // The tip says that main quest 20 opens the entry.
        Assert.Equal(("完成主线任务20后开启", false), (Sight.Tip, IsOpen<HeroDetailUIView>()));

        Tap("XiaoguoItem[0]");
        Assert.Equal("攻击加成+10%", TextOf("tips/txt"));
        Tap("XiaoguoItem[0]");
        Assert.False(Sees("tips"));

        // The switch swaps the effects for the attributes. The crit rate (暴击率) is listed, the
        // dodge rate (闪避率) is not, as nothing has raised it. Opening the page anew goes back to
        // the effects.
        Tap("SwitchBtn");
        Assert.Equal((true, false, false), (Sees("暴击率"), Sees("闪避率"), Sees("Effects")));
        Open<HeroUIView>();
        Assert.True(Sees("Effects"));
    }

    [Fact]
    public void A_held_button_levels_until_an_effect_is_announced_and_the_effect_counts()
    {
        OpenRoster();
        Tap("LevelupBtn");
        Assert.Equal("经验石不足", Sight.Tip);
        // Taken at level 1, before any levelling, as the base for the comparison after the effect
        // of level 5.
        var attack = GameRules.GetPlayerAttr(AttrId.Attack, withBonus: false);

        Tap("AdBtn");
        WatchAdvert();
        // The advert pays 10 stones, and its button goes once there are stones to level with.
        Assert.Equal((10, false), (Stones, Sees("AdBtn")));
        Tap("LevelupBtn");
        Assert.Equal(("LV.2", 9, false), (TextOf("HeroDetailUIView/LevelTxt"), Stones, IsOpen<WaitingUIView>()));

        // The hold goes from level 2 to 5 and costs 4 of the 9 stones. With 5 left, it is the
        // effect's card that stops it and not an empty purse.
        Hands.Hold("LevelupBtn", 2);
        Until("the card is whole", () => Sees("SureBtn"));
        Assert.Equal(("5级小凯", 5), (TextOf("HeroEffectUIView/NameTxt"), Stones));
        // Multiplied before it is divided, because whole numbers drop the fraction. The result is
        // exactly the 10% of the effect.
        Assert.Equal(attack * 11 / 10, GameRules.GetPlayerAttr(AttrId.Attack, withBonus: false));
        Tap("SureBtn");
        Assert.Equal("+10%", TextOf("XiaoguoItem[0]"));
    }

    [Fact]
    public void The_gate_ends_a_hold_and_the_first_star_is_free()
    {
        OpenRoster();
        // One level below the gate at 20, so that the hold meets it at once.
        OnServer(player => player.Get<Kestrune.Server.Heroes>().Owned[Kai].Level = 19);
        Give(ItemId.ExpStone, 10);
        Restart();
        HoldFight();
        Open<HeroDetailUIView>();
        Hands.Hold("LevelupBtn", 2);
        // 3 of the 10 stones went into level 20. The rest could pay for more, so the missing
        // button is due to the gate.
        Assert.Equal((7, false), (Stones, Sees("LevelupBtn")));

        Tap("StarupBtn");
        // Both prices read "free", and the star moves the highest level from 20 to 40.
        Assert.Equal(["免费", "免费", "LV20", "40"], ((string[])["GoldTxt1", "TuposhiTxt2", "Level1Txt", "Level2Txt"]).Select(TextOf));
        Tap("HeroStarupUIView/StarupBtn");
        Until("the ceremony ends", () => Sees("SureBtn2"));
        Tap("SureBtn2");
        Assert.Equal(("1", true), (TextOf("StarTxt"), Sees("LevelupBtn")));
    }

    [Fact]
    public void A_further_star_costs_what_it_shows_and_strengthens_the_hero_at_once()
    {
        // Row 2 is the price of the second star, the next one for Tink, who stands at the gate of
        // level 40 in this sample.
        HeroStarConfig star = ConfigTables.Client.Get<HeroStarConfigTable>().GetConfig(2)!;
        BigInteger price = BigInteger.Parse(star.coinCost);
        OpenRoster(Sample.Week);
        OnServer(player =>
        {
            // Paying count - price + 1 leaves price - 1, so the player is one coin short, and in
            // the same way one growth stone short.
            player.Pay(ItemId.Coin, player.Count(ItemId.Coin) - price + 1);
            player.Pay(ItemId.GrowthStone, player.Count(ItemId.GrowthStone) - star.heroPromotionCost + 1);
        });
        Tap("叮叮");
        Tap("StarupBtn");
        Assert.Equal([AttrUtil.Short(price), $"{star.heroPromotionCost}", $"LV{star.Level}", HeroBonus.OfStars(Tink, 2).Text],
            ((string[])["GoldTxt1", "TuposhiTxt2", "Level1Txt", "PropertyTxt"]).Select(TextOf));
        // Coins are checked before stones: with both one short the tip names the coins, and only
        // after the missing coin is given does it name the stones.
        Tap("HeroStarupUIView/StarupBtn");
        Assert.Equal("金币不足", Sight.Tip);
        Give(ItemId.Coin, 1);
        Tap("HeroStarupUIView/StarupBtn");
        Assert.Equal("突破石不足", Sight.Tip);
        Give(ItemId.GrowthStone, 1);

        BigInteger attack = GameRules.GetPlayerAttr(AttrId.Attack, withBonus: false);
        Tap("HeroStarupUIView/StarupBtn");
        // Nothing is left of either, so the refused taps took nothing and the last one took
        // exactly the price shown.
        Assert.Equal((0, 0), ((int)Driver.Read(player => player.Count(ItemId.Coin)), ItemMgr.Ins.GetCount(ItemId.GrowthStone)));
        Assert.True(GameRules.GetPlayerAttr(AttrId.Attack, withBonus: false) > attack);
        Until("the new bonus shows", () => Sees("PropertyValue2"));
        Assert.Equal(HeroBonus.OfStars(Tink, 2).Text, TextOf("PropertyValue2"));
    }

    [Fact]
    public void The_roster_says_of_each_hero_how_he_stands_and_what_can_be_done()
    {
        OpenRoster(Sample.Week);
        (string Name, string Cell, string Offered, bool KnowsSkill)[] cases =
        [
            ("叮叮", "叮叮 40级", "上阵 突破", true),
            ("皮诺", "皮诺 9级", $"上阵 升级 {Stones}/1", false),
            ("布洛姆", "布洛姆 未拥有", "(首充获得)", false),
            ("莉拉", "上阵 莉拉 64级", $"(已上阵) 升级 {Stones}/1", true),
        ];
        // The marker "selected" sits inside the tapped hero's cell, which leads to the cell's text
        // and icon. A hero who is not owned is grey. Pino at level 9 still has the lock over his
        // skill, which comes at 10.
        Assert.All(cases, it =>
        {
            Tap(it.Name);
            HeroRosterCell cell = Sight.Find("selected").GetComponentInParent<HeroRosterCell>()!;
            Assert.Equal((it.Cell, it.Cell.EndsWith("未拥有")), (Sight.TextOf(cell.GameObject), cell.icon.IsGrey()));
            Assert.Equal((it.Name, it.Offered, it.KnowsSkill), (TextOf("HeroDetailUIView/NameTxt"),
                Offers("DressBtn", "StarupBtn", "LevelupBtn", "LevelupMaxBtn", "AdBtn", "GetBuyBtn", "GetFromBtn"), !Sees("SkillLockBg")));
        });
        // Lira has to be the last case: she is the one already in the fight, and only for her does
        // this button answer that she is worn already.
        Tap("DressBtn");
        Assert.Equal("重复上阵", Sight.Tip);
    }

    [Fact]
    public void A_bought_hero_has_his_card_and_takes_over_the_fight()
    {
        OpenRoster(Sample.Week);
        Tap("布洛姆");
        Assert.Equal(("首充获得", false), (TextOf("GetFromTxt"), Sees("GetBuyBtn")));
        Tap("雷克斯");
        Tap("GetBuyBtn");
        Assert.Equal("钻石不足", Sight.Tip);

        Tap("碧碧");
        Assert.Equal("上阵 莉拉 64级", TextOf("BagItem[3]"));
        (string price, long diamonds) = (TextOf("GetBuyBtn"), PlayerMgr.Ins.DiamonCount);
        Tap("GetBuyBtn");
        // The diamonds that went are looked for within the button's text, which was read before
        // the tap.
        Assert.Contains($"{diamonds - PlayerMgr.Ins.DiamonCount}", price);
        Assert.Equal("蜂群出动", TextOf("NewHeroObtainUIViewUIView/skillName"));
        Tap("sureBtn");
        Tap("DressBtn");
        Assert.Equal((false, false, false), (IsOpen<HeroDetailUIView>(), IsOpen<HeroUIView>(), IsOpen<HeroMenuUIView>()));
        Assert.Equal(Bea, GameRules.player!.heroEntity!.configId);

        // A new session still has her in the fight, so the choice is kept by the server and not
        // just by the client.
        Restart();
        Assert.Equal(Bea, GameRules.player!.heroEntity!.configId);
    }

    [Fact]
    public void A_skill_that_was_just_learned_is_announced_and_a_hero_brings_only_his_own()
    {
        OpenRoster(Sample.Week);
        Tap("皮诺");
        // One level is enough: Pino goes from 9 to 10, where his skill is learned, and its card
        // ends the hold.
        Hands.Hold("LevelupBtn", 1);
        Until("the card is whole", () => Sees("SureBtn"));
        Assert.Equal("学会技能：大厨加餐", TextOf("CaptionTxt"));
        Tap("SureBtn");
        Assert.False(Sees("HeroDetailUIView/SkillLockBg"));

        Tap("DressBtn");
        HoldFight(false);
        Play(3);
        // Buffs of other origin are filtered out by looking their creator up in the hero table.
        // Lira fought before him, so a buff of hers left behind would show as a second id.
        var buffs = GameRules.player!.heroEntity!.modifierComp!.Modifiers.Select(buff => buff.Creator.Id);
        Assert.Equal([Pino], buffs.Where(HeroListConfigTable.Ins.ContainKey));
    }

    [Fact]
    public void At_the_top_nothing_more_is_offered_and_the_guide_gets_the_last_of_the_highest()
    {
        OpenRoster(Sample.Top);
        Assert.Equal((true, false), (Sees("LevelupMaxBtn"), Sees("StarupBtn")));
        Tap("LevelupMaxBtn");
        Assert.Equal("已满级", Sight.Tip);
        Tap("DetailBtn");
        Assert.Contains("英雄", TextOf("TalentIntroUIView/Item[0]"));
        // The guide asks for its target by this key and gets a roster cell, which must be the hero
        // 焰姬.
        var cell = UIRoot.GetSingleUI<HeroDetailUIView>()!.GetGuideTransform("Maxlevelyingxiong");
        Assert.Equal("焰姬", cell!.GetComponent<HeroRosterCell>()!.name.Content);
    }
}
