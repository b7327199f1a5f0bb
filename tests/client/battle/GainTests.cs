/*
 * Plays against a real server state and checks that gains in strength show in the fight. The main
 * test first makes the player rich on the server and restarts, then carries out the actions from
 * Gains one by one. Figures takes a snapshot of attributes, power and companions before and after
 * each of them, and once more after a full recalculation. The other tests follow a companion who
 * joins and leaves, and the skills the hero brings along.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Battle;

/// <summary>Whatever makes the player stronger reaches the fight: at once, and after a restart.</summary>
public class GainTests : GameTest
{
    private const int Tink = 100002, Bea = 100006, Skill = 70005, Supply = 65001, Treasure = 60001;

    private static readonly int[] Materials =
    [
        ItemId.Diamond, ItemId.ExpStone, ItemId.GrowthStone, ItemId.TalentPoint, ItemId.PromotionPoint, ItemId.TraitEssence,
        ItemId.Powder, ItemId.Can, ItemId.Ore, TreasureMgr.TongItem, TreasureMgr.YinItem, TreasureMgr.JinItem, Bea,
    ];

    private static readonly string[] Bought = ["attack", "hp", "restoreHp", "atkSpeed", "critRate", "critDmgPercent", "doubleHitRate"];

    /// <summary>
    /// Looked up on each use, because the companions are known only once the game has been entered.
    /// </summary>
    private static int Companion => CompanionMgr.Ins.Dresses[0];

    [Fact]
    public void Every_source_of_strength_is_felt_at_once_and_stays()
    {
        EnterGame(Sample.Week);
        HoldFight();
        // Read from the client before the server is changed, since the block below needs the ids
        // of what is worn.
        int[] collected = [EquipMgr.Ins.DressWeapon, EquipMgr.Ins.DressArmor, Skill, Companion];
        OnServer(player =>
        {
            player.Give(ItemId.Coin, BigInteger.Pow(10, 30));
            foreach (int item in Materials) player.Give(item, item == Bea ? 1 : 100_000);
            // A first roll can only be for the better.
            player.Get<Kestrune.Server.Traits>().Holes = [];
            foreach (string key in Bought) player.Get<AttributeLevels>().Levels[key] = 50;
            foreach (int item in collected)
            {
                player.Get<Kestrune.Server.Collectibles>().Owned[item].Level = 3;
                player.Give(item, 100);
            }
        });
        // The state was changed behind the client's back; entering anew makes it load the levels
        // and materials.
        Restart();
        HoldFight();

        List<string> faults = [];
        // Gains is lazy and its actions look up their targets only when run, so each sees the
        // state left by the one before.
        foreach ((string source, Action gain) in Gains())
        {
            Dictionary<string, BigInteger> before = Figures();
            gain();
            Driver.Settle();
            Dictionary<string, BigInteger> after = Figures();
            // Recalculates everything by force. Whatever differs from the snapshot taken just
            // before had not reached the fight by itself, and is reported as late.
            Hero.attrComp.CalculateAllAttribute();
            GameRules.CalculateAllPartnerAttr();
            GameRules.CalculateFight(false);
            // Indexing by the same names requires that no gain brings a new companion into the
            // party, as its key would be missing in the earlier snapshot. Faults are collected
            // instead of thrown, so one run names all sources that fail.
            if (after.Keys.Any(name => after[name] < before[name])) faults.Add($"{source}: something is worse");
            if (!after.Keys.Any(name => after[name] > before[name])) faults.Add($"{source}: nothing is better");
            if (after.Except(Figures()).Any()) faults.Add($"{source}: some of it comes late");
        }
        Assert.Empty(faults);

        Dictionary<string, BigInteger> grown = Figures();
        Restart();
        Assert.Equal(grown, Figures());
    }

    [Fact]
    public void A_companion_who_joins_fights_along_and_counts_until_he_leaves()
    {
        EnterGame(Sample.Week);
        MainStageMgr.Ins.PauseGame(true);
        int place = CompanionMgr.Ins.Dresses.Count - 1;
        // The same object serves the place before, during and after the companion's stay, so it
        // can be fetched while still inactive.
        PartnerEntity partner = GameRules.Partners[place];
        BigInteger alone = GameRules.player!.Fight;
        CompanionMgr.Ins.ReqCompanionPuton(CompanionMgr.Ins.Items.Keys.First(id => !CompanionMgr.Ins.IsDressed(id)), place);
        Driver.Settle();
        Assert.Equal((true, true), (partner.IsActive, GameRules.player.Fight > alone));
        Assert.Contains("▲", Sight.Tip);

        CompanionMgr.Ins.ReqCompanionTakeoff(partner.configId, place);
        Driver.Settle();
        // The power must return to exactly the earlier value, not just fall, so nothing of the
        // companion may remain.
        Assert.Equal((false, alone), (partner.IsActive, GameRules.player.Fight));
        Assert.Contains("▼", Sight.Tip);
    }

    [Fact]
    public void He_comes_with_the_skill_of_all_that_he_wears_and_has_learnt()
    {
        EnterGame(Sample.Week);
        int[] present = [.. Hero.modifierComp!.Modifiers.Select(buff => buff.Creator.Id)];
        Assert.Contains(HeroMgr.Ins.GetEquipSkill(), present);
        Assert.All(
            [SuppliesMgr.Ins.GetEquipSkills(), TreasureMgr.Ins.GetEquipSkills(), TalentMgr.Ins.GetEquipSkills(), TraitsMgr.Ins.GetEquipSkills()],
            skills =>
            {
                // Assert.All passes on an empty list, so without this line a source that offers no
                // skill would go unnoticed.
                Assert.NotEmpty(skills);
                Assert.All(skills, skill => Assert.Contains(skill.ItemConfigId, present));
            });
    }

    private IEnumerable<(string Source, Action Gain)> Gains()
    {
        foreach (string key in Bought) yield return (key, () => PlayerMgr.Ins.ReqPlayerUpAttr(key));
        yield return ("a hero's level", () => HeroMgr.Ins.ReqHeroStrength(Bea, 10));
        yield return ("a hero's star", () => HeroMgr.Ins.ReqHeroStar(Tink));
        yield return ("the weapon", () => EquipMgr.Ins.ReqEquipStrength(EquipMgr.Ins.DressWeapon));
        yield return ("the armour", () => EquipMgr.Ins.ReqEquipStrength(EquipMgr.Ins.DressArmor));
        yield return ("the necklace", () => NecklaceMgr.Ins.ReqNecklaceStrength(NecklaceMgr.Ins.Dress));
        yield return ("a skill", () => SkillMgr.Ins.ReqSkillStrength(Skill));
        yield return ("a companion", () => CompanionMgr.Ins.ReqCompanionStrength(Companion));
        yield return ("a supply", () => SuppliesMgr.Ins.ReqSuppliesLevelUp(Supply));
        yield return ("a treasure", () => TreasureMgr.Ins.ReqLevelupTreasure(Treasure));
        yield return ("a talent", () => TalentMgr.Ins.ReqCommonLevelUp(TalentMgr.Ins.Common.Frontier.First()));
        yield return ("a promotion", () => TalentMgr.Ins.ReqPromotLevelUp(TalentMgr.Ins.Promot.Frontier.First()));
        yield return ("traits", TraitsMgr.Ins.ReqRefresh);
        yield return ("research", () =>
            ResearchMgr.Ins.ReqAccelerate(ResearchMgr.Ins.Researching!.ResearchNodeId, ResearchSpeedUp.Diamonds));
        yield return ("a collection", () =>
        {
            // Takes the first set that can be upgraded at its present level; First throws if there
            // is none, so the sample player must own enough for one.
            CollectionListConfig set = CollectionListConfigTable.Ins.Rows
                .First(set => CollectionMgr.CheckCanUpgrade(set.TypeId, CollectionMgr.Ins.GetLevel(set)));
            CollectionMgr.Ins.ReqUpgradeCollection(set.TypeId, set.type);
        }
        );
        yield return ("a blessing", () => BenedictionMgr.Ins.ReqBenedictionReceive(BlessingListConfigTable.Wisdom));
        // There is no request for this on the client: the rank is raised on the server, and the
        // resent message tells the client.
        yield return ("the adverts' rank", () => OnServer(player =>
        {
            player.Get<Adverts>().Rank++;
            player.Resend(Game.AdModuleInfo);
        }));
    }

    /// <summary>What the party fights with; more is better.</summary>
    private static Dictionary<string, BigInteger> Figures()
    {
        // A shorter cooldown is better, so its sign is turned round; otherwise a gain there would
        // be reported as something worse.
        Dictionary<string, BigInteger> figures = Enumerable.Range(1, AttrId.End - 1).Where(AttrId.IsOfUnits)
            .ToDictionary(id => $"attribute {id}", id => GameRules.GetPlayerAttr(id, false) * (id == AttrId.SkillCdPercent ? -1 : 1));
        figures["power"] = GameRules.player!.Fight;
        // Empty places are left out, and the keys carry the companion's id rather than the place.
        foreach (PartnerEntity partner in GameRules.Partners.Where(partner => partner.HasPartner))
        {
            figures[$"{partner.configId} strikes"] = partner.GetBigAttrValue(AttrId.Attack, false);
            figures[$"{partner.configId} counts"] = partner.PartnerAtkFactor;
        }
        return figures;
    }
}
