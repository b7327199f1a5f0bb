/*
 * Plays the panels for weapons, armour, companions and skills as a player would, by taps and held
 * buttons, against a server in the same test. Most tests enter the game, open the modules they
 * need and give items, then compare the text and marks on screen with the client's managers and
 * the units in the fight. Where a particular holding is needed, it is written on the server and
 * read by a restart. The fight is often held so that it cannot disturb what is being compared.
 */
namespace Kestrune.Tests.Client.Collectibles;

public class CollectibleSceneTests : GameTest
{
    /// <summary>
    /// The tiles in the panels go by these ids, so a test taps an item by its number.
    /// </summary>
    private const int Dagger = 10001, Pan = 10003, Shirt = 20001;
    private const int Cat = 40001, Bear = 40002, ScalyBear = 40039, Fireball = 70001, PeaKing = 70006;

    /// <summary>
    /// Modules are opened before the items are given, and an empty list opens none.
    /// </summary>
    private void EnterWith(int[] modules, params (int Id, int Count)[] items)
    {
        EnterGame();
        OpenModule(modules);
        foreach ((int id, int count) in items) Give(id, count);
    }

    [Fact]
    public void The_power_follows_a_skill_at_once()
    {
        const int skill = 70001;
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.HeroTab, ModuleId.Skills, ModuleId.FirstSkillSlot);
        Give(skill, 1);
        // Read after the skill was given, so the change below comes from wearing it and not from
        // owning it.
        string before = TextOf("fighting");
        SkillMgr.Ins.ReqSkillPuton(skill, 0);
        Hands.Settle();
        Assert.Equal(skill, SkillMgr.Ins.GetDress(0));
        Assert.NotEqual(before, TextOf("fighting"));
    }

    [Fact]
    public void The_weapon_that_is_worn_is_thrown_and_makes_the_hero_stronger()
    {
        EnterWith([ModuleId.Weapons], (Dagger, 1), (Pan, 1));
        // Taken when both weapons are already owned, so the rise below is due to wearing the pan.
        var attack = GameRules.GetPlayerAttr(AttrId.Attack, true);
        Open<WeaponUIView>();
        Tap("10002");
        Tap("DressBtn");
        Assert.Equal("未获得该武器", Sight.Tip);

        Tap($"{Pan}");
        Assert.True(Sees("DressReddot"));
        Tap("DressBtn");
        Assert.Equal(("已装备", false), (TextOf("DressBtn"), Sees("DressReddot")));
        Assert.True(GameRules.GetPlayerAttr(AttrId.Attack, true) > attack);
        Tap($"{Dagger}");
        // The dagger is weaker than the pan that is now worn, so its effect is marked as a step
        // down.
        Assert.Contains("▼", TextOf("EquipEffectTxt"));
        Until("a pan flies",
            () => SceneTree.Find("WornWeapon")?.GetComponentInChildren<SpriteRenderer>()?.Picture.Contains($"{Pan}") == true);
    }

    [Fact]
    public void A_tap_on_a_window_that_is_leaving_asks_for_nothing()
    {
        EnterWith([ModuleId.Weapons], (Dagger, 9));
        Open<WeaponUIView>();
        Keyboard.Press(Key.Escape);
        // Long enough for the closing to begin and too short for it to end. The tap then goes to
        // the place where the button is still drawn.
        Play(0.04f);
        Tap(Sight.Find("WeaponUIView/LevelupBtn").Rect);
        Until("it has closed", () => !IsOpen<WeaponUIView>());
        // Nine copies would be enough for a level, so a level of 1 shows that the tap was ignored.
        Assert.Equal((1, false), (EquipMgr.Ins.GetEquipLevel(Dagger), IsOpen<WaitingUIView>()));
    }

    /// <summary>
    /// The first level that counts as the highest. Beyond level 100 the search ends in an
    /// exception.
    /// </summary>
    private static int TopOf(CollectibleKind kind, int item) => Enumerable.Range(1, 100).First(level => kind.IsMaxLevel(item, level));

    private void Hold(int item, int level, int copies)
    {
        // Level 0 stands for an item that is not owned, so nothing is written. The restart makes
        // the client read the new state from the server.
        if (level > 0) OnServer(player => player.Get<Kestrune.Server.Collectibles>().Owned[item] = new() { Level = level, Copies = copies });
        Restart();
        HoldFight();
    }

    [Fact]
    public void The_weapons_buttons_say_what_can_be_done_and_else_why_not()
    {
        EnterWith([ModuleId.Weapons]);
        CollectibleKind kind = EquipMgr.Ins.KindOf(Dagger);
        // The last id of the kind has nothing to merge into, which is the last case below. In the
        // cases a button that is not offered stands in brackets, and a refusal of null means that
        // the tap works.
        int top = TopOf(kind, Dagger), best = kind.Ids[^1];
        (int Item, int Level, int Copies, string Tile, string Offered, string? Refusal)[] cases =
        [
            (Dagger, 0, 0, "0/2", "(升级) (装备) (一键升级)", "未获得该武器"),
            (Dagger, 1, 0, "lv.1 0/2", "(升级) 装备 (一键升级)", "武器数量不足"),
            (Dagger, 1, 9, "lv.1 9/2", "升级 装备 一键升级", null),
            (Dagger, top, 0, $"lv.{top} MAX", "(合成) 装备 (一键升级)", "武器数量不足"),
            (best, top, 99, $"lv.{top} MAX", "(合成) 装备 (一键升级)", "已合成最高武器"),
        ];
        Assert.All(cases, it =>
        {
            Hold(it.Item, it.Level, it.Copies);
            Open<WeaponUIView>();
            Tap($"{it.Item}");
            Assert.Equal((it.Tile, it.Offered), (TextOf($"{it.Item}"), Offers("LevelupBtn", "DressBtn", "LevelupBatch")));
            // The red dot of the batch is lit only in the case where raising is possible.
            Assert.Equal(it.Refusal == null, Sees("BatchReddot"));
            Assert.EndsWith($"+{BonusText.Value(AttrId.AtkPercent, EquipMgr.Ins.Attrs[AttrId.AtkPercent])}", TextOf("TotalOwnedEffectTxt"));
            Tap("LevelupBtn");
            Assert.Equal(it.Refusal, Sight.Tip);
        });
        // Goes on with the last case, the best weapon, which is still selected and not yet worn.
        Tap("DressBtn");
        Assert.Equal("(已装备)", Offers("DressBtn"));
        Tap("DressBtn");
        Assert.Equal("重复装备", Sight.Tip);
    }

    [Theory]
    [InlineData(Cat, "上阵", "未获得该伙伴", "材料不足", "已合成最高伙伴")]
    [InlineData(Fireball, "装备", "未获得该技能", "技能数量不足", "已合成最高技能")]
    public void A_companions_and_a_skills_buttons_say_so_too(int item, string wear, string notOwned, string tooFew, string best)
    {
        EnterWith([ModuleId.CompanionTab, ModuleId.Skills]);
        CollectibleKind kind = item == Cat ? CompanionMgr.Ins.Kind : SkillMgr.Ins.Kind;
        // The highest level differs between items, so it is looked up. From there on the copies
        // count towards a merge, which takes 5 here instead of the 2 for the first level.
        int top = TopOf(kind, item);
        (int Item, int Level, int Copies, string Offered, string Progress, string? Refusal)[] cases =
        [
            (item, 0, 0, $"(升级) ({wear})", "0/2", notOwned),
            (item, 1, 0, $"(升级) {wear}", "0/2", "材料不足"),
            (item, 1, 9, $"升级 {wear}", "9/2", null),
            (item, top, 0, $"(合成) {wear}", "0/5", tooFew),
            (kind.Ids[^1], top, 99, $"(合成) {wear}", "最高等级", best),
        ];
        Assert.All(cases, it =>
        {
            Hold(it.Item, it.Level, it.Copies);
            if (item == Cat) Open<CompanionDetailUIView>(it.Item);
            else Open<SkillDetailUIView>(it.Item);
            Assert.Equal((it.Offered, it.Progress, it.Level == 0),
                (Offers("LevelupBtn", "CompoundBtn", "PutonBtn", "DressBtn"), TextOf("ShowProgressTxt"), Sees("lock")));
            // Raising and merging have a button each, and only the one that fits the level is
            // visible.
            Tap(Sees("LevelupBtn") ? "LevelupBtn" : "CompoundBtn");
            Assert.Equal(it.Refusal, Sight.Tip);
        });
    }

    [Theory]
    [InlineData(ModuleId.Weapons, Dagger)]
    [InlineData(ModuleId.Armour, Shirt)]
    [InlineData(ModuleId.CompanionTab, Cat)]
    [InlineData(ModuleId.Skills, Fireball)]
    public void A_held_button_raises_while_copies_last(int module, int item)
    {
        EnterWith([module], (item, 9));
        if (module == ModuleId.Weapons) Open<WeaponUIView>();
        else if (module == ModuleId.Armour) Open<ArmorUIView>();
        else if (module == ModuleId.Skills) Open<SkillDetailUIView>(item);
        else Open<CompanionDetailUIView>(item);
        // Two seconds are enough for the button to repeat until the copies run out: four raises
        // use 8 of the 9, and the 1 left is too few for the 3 that level 5 asks for.
        Hands.Hold("LevelupBtn", 2);
        Assert.Equal(("LV.5", "1/3"), (TextOf("ShowLevel"), TextOf("ShowProgressTxt")));
    }

    [Fact]
    public void A_batch_shows_its_merges_and_then_its_levels()
    {
        // 68 copies raise the dagger from level 1 to 20, and the other 10 make two merges of 5
        // each, the number shown first.
        EnterWith([ModuleId.Weapons], (Dagger, 68 + 10));
        Open<WeaponUIView>();
        Tap("LevelupBatch");
        Play(0.5f);
        Assert.Equal("2", TextOf("num"));
        Tap("SureBtn");
        Until("the levels show", IsOpen<SkillLevelUpTipsUIView>);
        Play(0.6f);
        Assert.Equal("1 20", TextOf("SkillLevelUpTipsUIView/Entry"));
        Tap("SureBtn");

        // A second batch finds nothing left to do and says so, and the button now offers a merge.
        // The 5 daggers given next pay for exactly one.
        Tap("LevelupBatch");
        Assert.Equal(("没有可升级的武器", false), (Sight.Tip, Sees("BatchReddot")));
        Assert.Equal("合成", TextOf("LevelupBtn"));

        Give(Dagger, 5);
        Tap("LevelupBtn");
        Assert.Equal((true, 1), (IsOpen<SkillCompoundTipsUIView>(), EquipMgr.Ins.GetEquipData(10002)!.Count));
    }

    [Fact]
    public void The_armours_batch_leaves_weapons_alone_and_what_is_put_on_protects_at_once()
    {
        EnterWith([ModuleId.HeroTab, ModuleId.Weapons, ModuleId.Armour], (Dagger, 9), (Shirt, 9));
        HoldFight();
        Tap("英雄");
        Tap("ArmorBtn");
        Tap("LevelupBatch");
        Play(0.5f);
        Tap("SureBtn");
        // Both had nine copies, so the dagger could have been raised as well. It stays at 1
        // because the batch was started from the armour panel.
        Assert.Equal((1, 5), (EquipMgr.Ins.GetEquipLevel(Dagger), EquipMgr.Ins.GetEquipLevel(Shirt)));
        Assert.True(Sight.Find("LevelupBatch").GetComponent<Image>()!.IsGrey());
        string granted = BonusText.Value(AttrId.HpPercent, EquipMgr.Ins.Attrs[AttrId.HpPercent]);
        Assert.EndsWith($"+{granted}", TextOf("ArmorUIView/OwnedEffectTxt"));
        Assert.EndsWith($"+{granted}", TextOf("TotalOwnedEffectTxt"));

        // Read after the batch, so the rise below comes from putting the armour on and not from
        // its new level.
        var health = Hero.GetBigAttrValue(AttrId.Hp, true);
        Assert.True(Sees("DressReddot"));
        Tap("DressBtn");
        Assert.True(Hero.GetBigAttrValue(AttrId.Hp, true) > health && !Sees("DressReddot"));
        Tap("ArmorUIView/CloseBtn");
        Assert.Contains("lv.5", TextOf("ArmorBtn"));
    }

    [Theory]
    [InlineData(Cat)]
    [InlineData(Fireball)]
    public void A_batch_raises_its_own_kind_to_the_top_where_it_merges(int item)
    {
        EnterWith([ModuleId.CompanionTab, ModuleId.Skills]);
        ISlotMgr mgr = item == Cat ? CompanionMgr.Ins : SkillMgr.Ins;
        int top = TopOf(mgr.Kind, item);
        // Adds up the cost of each step from level 1 to the top, so the copies are just enough and
        // none is left for a merge.
        int copies = Enumerable.Range(1, top - 1).Sum(level => mgr.Kind.LevelCost(item, level));
        // The other kind gets as many copies, yet the red dot of this panel must go out once its
        // own item is at the top.
        foreach (int other in (int[])[Cat, Fireball]) Give(other, copies);
        if (item == Cat) Open<CompanionUIView>();
        else Open<SkillUIView>();

        Assert.True(Sees("BatchLevelReddot"));
        Tap("BatchLevelUpBtn");
        Play(0.5f);
        Tap("SureBtn");
        Assert.Equal((top, false, false), (mgr.GetHolding(item).Level, Sees("BatchLevelReddot"), Sees($"{item}/arrow")));

        Give(item, mgr.Kind.MergeCost(item));
        Assert.True(Sees($"{item}/arrow"));
        Tap($"{item}");
        Tap("CompoundBtn");
        Assert.True(mgr.GetHolding(mgr.Kind.NextId(item)).IsOwned);
    }

    [Fact]
    public void What_is_worn_fights_with_its_new_level_at_once_as_its_card_says()
    {
        EnterWith([ModuleId.CompanionTab, ModuleId.FirstCompanionSlot, ModuleId.Skills, ModuleId.FirstSkillSlot], (Cat, 9), (Fireball, 9));
        HoldFight();
        PlayerMgr.Ins.Attrs[AttrId.Attack] = 1_000_000;
        CompanionMgr.Ins.ReqCompanionPuton(Cat, 0);
        SkillMgr.Ins.ReqSkillPuton(Fireball, 0);
        Hands.Settle();

        Open<CompanionDetailUIView>(Cat);
        // Raises the worn companion from level 1 to 5 with its nine copies. It already stands in
        // the fight, so its factor must follow without being put on again.
        Hands.Hold("LevelupBtn", 2);
        PartnerEntity cat = GameRules.Partners[0];
        Assert.Equal(CompanionEquippedConfigTable.Ins.Find(LevelKey.Of(Cat, 5))!.AtkFactor, cat.PartnerAtkFactor);
        Assert.Contains(AttrUtil.Short(cat.GetBigAttrValue(AttrId.Attack, true)), TextOf("Property1Item"));
        Assert.Contains(BonusText.Value(AttrId.AtkPercent, CompanionMgr.Ins.Attrs[AttrId.AtkPercent]), TextOf("OwnedEffectTxt"));
        // A companion that belongs to two categories must show both.
        Open<CompanionDetailUIView>(ScalyBear);
        Assert.Equal(("熊族", "鳞族"), (TextOf("CategoryTxt1"), TextOf("CategoryTxt2")));
        UIRoot.CloseSingleUI<CompanionDetailUIView>(true);

        Open<SkillDetailUIView>(Fireball);
        Hands.Hold("LevelupBtn", 2);
        var fireball = Hero.skillComp!.GetEquipSkillById(Fireball)!;
        Assert.Equal(5, fireball.Level);
        // The argument is in hundredths of a percent, and trailing zeros are left out: 12050 would
        // read as 120.5%.
        Assert.Contains($"攻击力{fireball.Arg0 / 100m:0.##}%", TextOf("ShowDesc"));
    }

    [Fact]
    public void Whatever_comes_and_goes_uses_its_own_slot()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Open<CompanionUIView>();
        AssertChanges("CompanionUIView", CompanionMgr.Ins, CompanionMgr.Ins.Attrs);
        UIRoot.CloseSingleUI<CompanionUIView>(true);
        Open<SkillUIView>();
        AssertChanges("SkillUIView", SkillMgr.Ins, SkillMgr.Ins.Attrs);

        // Serves companions and skills alike through the interface that both managers share. The
        // steps build on each other: each starts from the slots that the one before has left.
        static void AssertChanges(string panel, ISlotMgr mgr, DictionaryEx<int, long> granted)
        {
            int[] worn = [.. Enumerable.Range(0, 3).Select(mgr.GetDress)];
            Assert.Contains(BonusText.Value(AttrId.AtkPercent, granted[AttrId.AtkPercent]), TextOf($"{panel}/OwnedEffectTxt"));
            Assert.Equal($"lv.{mgr.GetHolding(worn[1]).Level}", TextOf($"{panel}/Dresses[1]"));
            Tap($"{worn[1]}/state");
            // Taking off the middle one must leave a gap and not move the third one up.
            Assert.Equal([worn[0], 0, worn[2]], Enumerable.Range(0, 3).Select(mgr.GetDress));
            Tap($"{panel}/Dresses[2]");
            Tap("TakeoffBtn");
            Assert.Equal([worn[0], 0, 0], Enumerable.Range(0, 3).Select(mgr.GetDress));
            Tap($"{panel}/Dresses[3]/sub");
            Assert.Equal((worn[0], 0), (mgr.GetDress(0), mgr.GetDress(3)));

            // One more than there are free slots: for the last the player says who makes room.
            int[] spare = [.. mgr.Kind.Ids.Where(id => mgr.GetHolding(id) is { IsOwned: true, IsWorn: false }).Take(5)];
            // The first spare goes to slot 1, the lowest that is free. By the fifth none is left,
            // so the window for choosing a slot opens and slot 2 is given up.
            foreach (int id in spare) Tap($"{id}/state");
            Tap(panel.Replace("UIView", "PutonUIView/Dresses[2]"));
            Assert.Equal((spare[0], spare[4]), (mgr.GetDress(1), mgr.GetDress(2)));
        }
    }

    [Fact]
    public void A_companion_takes_the_free_slot_or_a_chosen_one_and_joins_the_fight()
    {
        EnterWith([ModuleId.CompanionTab, ModuleId.FirstCompanionSlot], (Cat, 1), (Bear, 1));
        Tap("friend");
        Assert.Equal(["free", "locked"], Slots());
        Tap($"{Cat}/state");
        Assert.Equal(["lv.1", "locked"], Slots());
        Assert.Equal(Cat, GameRules.Partners[0].configId);
        Tap("Dresses[1]");
        // A tap on a locked slot explains how to open it.
        Assert.Equal(CompanionMgr.Ins.GetSlotLockTips(1), Sight.Tip);

        Tap($"{Bear}");
        Tap("PutonBtn");
        // The only open slot is taken by the cat, so the bear must be given a place by hand and
        // replaces it.
        Tap("CompanionPutonUIView/Dresses[0]");
        Until("both popups have gone", () => !IsOpen<CompanionPutonUIView>() && !IsOpen<CompanionDetailUIView>());
        Restart();
        Assert.Equal(Bear, GameRules.Partners[0].configId);

        Tap("friend");
        Tap("Dresses[0]/sub");
        Assert.False(GameRules.Partners[0].HasPartner);

        // Turns what a slot shows into one word: the level when the plus is hidden, else locked or
        // free by its picture. "both" would mean a plus drawn together with an icon, which no
        // check expects.
        static IEnumerable<string> Slots() => Sight.All("CompanionUIView/Dresses").Take(2).Select(it => it.GetComponent<SlotCell>()!).Select(slot =>
            !slot.add.GameObject.ActiveSelf ? slot.level.Content
            : slot.icon.GameObject.ActiveSelf ? "both" : slot.add.Picture == GameConfig.Image_Suo_Gray ? "locked" : "free");
    }

    [Fact]
    public void A_skill_comes_onto_the_bar_and_stays_there_while_it_is_cast()
    {
        EnterWith([ModuleId.HeroTab, ModuleId.Skills, ModuleId.FirstSkillSlot], (PeaKing, 1), (Fireball, 1));
        Assert.Equal(("addSkill", "lockImg"), (Marks(0), Marks(1)));
        Tap("SkillItems[0]");
        Tap($"{PeaKing}/state");
        Tap("MainUIView/hero");
        Assert.Equal("icon", Marks(0));
        // The skill cools down first after it was put on, so the tap that casts it has to wait
        // until that is over.
        Until("it cools down", () => Sees("coolingTime"));
        Until("it is ready", () => !Sees("coolingTime"), 20);
        Tap("SkillItems[0]");
        Assert.True(Sees("deployDuration"));

        SkillMgr.Ins.OpenSkillView();
        Play(0.5f);
        Tap($"{PeaKing}/state");
        // A skill being cast can neither be taken off nor, as the next taps show, be replaced by
        // another.
        Assert.Equal(("技能施法中,不能卸下", PeaKing), (Sight.Tip, SkillMgr.Ins.GetDress(0)));
        Tap($"{Fireball}/state");
        Tap("SkillPutonUIView/Dresses[0]");
        Assert.Equal(PeaKing, SkillMgr.Ins.GetDress(0));
        // The refusal must not leave the player behind a window that waits for an answer.
        Assert.False(IsOpen<WaitingUIView>());

        // Joins the marks that are visible, so two of them at once would show up as a text that no
        // check expects.
        static string Marks(int slot) =>
            string.Join(' ', new[] { "addSkill", "lockImg", "icon" }.Where(mark => Sees($"MainUIView/SkillItems[{slot}]/{mark}")));
    }

    [Fact]
    public void Each_button_of_the_bar_casts_its_own_skill()
    {
        EnterGame(Sample.Week);
        HoldFight();
        var skills = Hero.skillComp!.GetEquipSkills();
        // Makes each skill ready, so that the only one not ready after the tap is the one that was
        // cast.
        foreach (var skill in skills) skill.OnReset();
        Tap("SkillItems[1]");
        Assert.Equal([SkillMgr.Ins.GetDress(1)], skills.Where(skill => !skill.IsCanDeploy()).Select(skill => skill.Id));
        HoldFight(false);
        Play(0.1f);
        // Counts over the whole bar: one single sign of a cast or a cooldown, and so no second
        // skill that went along.
        Assert.Single(Sight.All("coolingTime").Concat(Sight.All("skillDeploy")));
    }

    [Fact]
    public void The_switch_waits_for_the_first_slot_and_then_casts_by_itself_also_after_a_restart()
    {
        EnterWith([], (Fireball, 1));
        // No slot is open yet, so the switch stays off and tells what is missing.
        Tap("Auto");
        Assert.Equal((SkillMgr.Ins.GetSlotLockTips(0), false), (Sight.Tip, Sees("auto_on")));

        OpenModule(ModuleId.Skills, ModuleId.FirstSkillSlot);
        SkillMgr.Ins.ReqSkillPuton(Fireball, 0);
        Tap("Auto");
        Restart();
        // Nobody taps the skill after the restart, so a cast shows that the switch was kept.
        Until("it is cast", () => SkillMgr.IsCasting(Fireball), 30);
    }

    [Fact]
    public void A_bar_that_was_built_before_the_first_list_fills_when_it_comes()
    {
        EnterWith([ModuleId.Skills, ModuleId.FirstSkillSlot]);
        // Empties the manager before the bar is built, so the bar starts without a list and must
        // react when one arrives.
        SkillMgr.Ins.ResetData();
        SceneTree.Find("Auto")!.GetComponentInParent<PlayerSkillView>()!.Init();
        Assert.True(Sees("SkillItems[0]/addSkill"));

        var skill = new SkillItem { ItemConfigId = Fireball, Level = 1 };
        Receive(Game.SkillInfoList, new S2CSkillList { Skills = { skill }, Dresses = { Fireball, 0, 0, 0, 0, 0 } });
        Assert.False(Sees("SkillItems[0]/addSkill"));
    }

    [Theory]
    [InlineData("hero", "WeaponBtn", "WeaponUIView")]
    [InlineData("hero", "HeroMenuUIView/skill", "SkillUIView")]
    [InlineData("friend", null, "CompanionUIView")]
    public void The_way_to_the_summons_leaves_nothing_open_behind(string tab, string? entry, string panel)
    {
        EnterGame(Sample.Week);
        Tap(tab);
        // For companions the tab itself opens the panel, so there is no entry to tap.
        if (entry != null) Tap(entry);
        Tap($"{panel}/ZhaoHuanBtn");
        Assert.Equal((true, false, false), (Sees("summonWindow"), Sees(panel), IsOpen<HeroMenuUIView>()));
    }

    [Fact]
    public void A_page_that_is_left_in_its_jump_comes_back_in_its_place()
    {
        EnterWith([ModuleId.CompanionTab]);
        Open<CompanionUIView>();
        Play(1);
        // The place is noted once the opening has come to rest.
        var place = SceneTree.Find("OwnedEffectTxt")!.Rect.CanvasArea;
        for (int visit = 0; visit < 3; visit++)
        {
            UIRoot.CloseSingleUI<CompanionUIView>(true);
            // Too short for the movement to end, so each visit starts in the middle of the last
            // one. Three rounds let a small shift add up until it can be seen.
            Play(0.05f);
            UIRoot.ShowUI<CompanionUIView>();
            Play(0.2f);
        }
        Play(1);
        Assert.Equal(place, SceneTree.Find("OwnedEffectTxt")!.Rect.CanvasArea);
    }

    [Fact]
    public void All_companions_can_be_sent_out_of_the_fight_at_once()
    {
        EnterGame(Sample.Week);
        CompanionMgr.Ins.TakeOffAll();
        Until("the hero is alone", () => !GameRules.Partners.Any(partner => partner.HasPartner));
    }

    [Fact]
    public void A_third_slot_clears_the_screen_and_is_presented_once()
    {
        EnterWith([ModuleId.HeroTab, ModuleId.Skills]);
        Open<WeaponUIView>();
        // Slots are counted from the first one, so 2 further on is the third, Dresses[2].
        OpenModule(ModuleId.FirstSkillSlot + 2);
        Until("its lock bursts", () => Sees("SkillUIView/Dresses[2]/Unlock"));
        // -1 says that no slot is waiting to be presented any more, so it will not be shown a
        // second time.
        Assert.Equal((false, -1), (IsOpen<WeaponUIView>(), SkillMgr.Ins.WaitUnlockSlotIndex));
    }

    [Fact]
    public void Who_has_not_looked_at_his_companions_is_shown_their_new_slot_as_well()
    {
        const int stage = Kestrune.Server.Campaign.FirstStage + 32;
        EnterGame();
        Driver.FinishMainQuest(40);
        // Puts the top one stage below, so that winning the last round of this stage counts as
        // reaching a new one.
        OnServer(player => player.Get<Kestrune.Server.Campaign>().Top = stage - 1);
        Restart();
        HoldFight();
        // The sign-in window opens by itself after the restart and is closed first, so that it
        // does not stand in the way of the slot.
        Until("the sign-in comes", IsOpen<WeekSignUIView>);
        Hands.Press(Key.Escape);
        MainStageMgr.Ins.ReqEndRound(stage, MainStageConfigTable.BossRound, wasBeated: false, inCycle: false);
        Until("its lock bursts", () => Sees("CompanionUIView/Dresses[2]/Unlock"));
    }

    /// <summary>Between two pages there is a moment with none.</summary>
    [Fact]
    public void A_slot_that_opens_while_he_is_away_waits_until_he_is_in_no_window()
    {
        EnterWith([ModuleId.HeroTab, ModuleId.Skills, ModuleId.DungeonTab, ModuleId.CompanionTab]);
        Tap("fight");
        Play(61);
        OpenModule(ModuleId.FirstSkillSlot + 2);
        // Opens another page straight after the slot was unlocked. Its presentation must not push
        // that page aside.
        Tap("friend");
        Play(1);
        Assert.True(IsOpen<CompanionUIView>() && !IsOpen<SkillUIView>());
        // The second tap on the tab leaves the page, and only then may the lock burst.
        Tap("friend");
        Until("its lock bursts", () => Sees("SkillUIView/Dresses[2]/Unlock"));
    }

    [Fact]
    public void The_guide_gets_the_best_companion_in_sight_and_without_its_plus()
    {
        EnterWith([ModuleId.CompanionTab], (Cat, 1), (40040, 1));
        Transform cell = Open<CompanionUIView>().GetGuideTransform("Maxlevelhuoban")!;
        SeeIt();
        // Taps the place on the screen and not the object, so the cell must really have been
        // brought into view.
        Tap(((RectTransform)cell).CanvasArea.Center);
        Until("its detail shows", () => IsOpen<CompanionDetailUIView>() && TextOf("ShowName") == "不死鸟");
        Assert.False(Sees("40040/state"));
    }

    [Fact]
    public void The_character_menu_shows_one_page_at_a_time_and_keeps_locked_tabs_shut()
    {
        EnterWith([ModuleId.HeroTab, ModuleId.Skills]);
        Tap("hero");
        Tap("HeroMenuUIView/skill");
        Tap("HeroMenuUIView/trait");
        // The tap on the locked tab shows the reason, and the page that was open stays.
        Assert.Equal((ModuleLockMgr.Ins.GetModuleLock(ModuleId.Traits, out _, out _), true), (Sight.Tip, IsOpen<SkillUIView>()));

        Tap("HeroMenuUIView/hero");
        Assert.False(IsOpen<SkillUIView>());
    }
}
