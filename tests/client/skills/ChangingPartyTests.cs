/*
 * Changes skills, companions, hero, supplies and treasures at random during a running fight, then
 * compares the party with what a restart builds from the same save. Describe turns the party into
 * lines of text, once before Restart and once after, so a difference names the bonus or buff that
 * stayed or went missing. The seed makes a failing run repeatable.
 */
namespace Kestrune.Tests.Client.Skills;

/// <summary>Whatever is changed in the middle of a fight, no skill, buff or bonus of what was taken off may stay.</summary>
public sealed class ChangingPartyTests : GameTest
{
    private const int Changes = 120;

    private static HeroEntity Leader => GameRules.player!.heroEntity!;

    [Theory]
    [InlineData(1), InlineData(2)]
    public void After_many_changes_the_party_is_what_a_restart_makes_of_it(int seed)
    {
        EnterGame(Sample.Top);
        GameSettingMgr.Ins.SetAutoSkill(true);
        var random = new Random(seed);
        for (int i = 0; i < Changes; i++)
        {
            Change(random);
            Play(0.3f);
        }
        List<string> changed = Describe();
        Restart();
        Assert.Equal(Describe(), changed);
    }

    private static void Change(Random random)
    {
        switch (random.Next(5))
        {
            case 0: ChangeSlot(SkillMgr.Ins); break;
            case 1: ChangeSlot(CompanionMgr.Ins); break;
            case 2: HeroMgr.Ins.ReqHeroPuton(AnyOf(HeroMgr.Ins.Items.Keys)); break;
            case 3: SuppliesMgr.Ins.ReqSuppliesEquip(AnyOf(SuppliesMgr.Ins.Items.Keys)); break;
            default: TreasureMgr.Ins.ReqEquipTreasure(AnyOf(TreasureMgr.Ins.Items.Keys)); break;
        }

        // Needs at least one id, since GetItems throws on an empty choice.
        int AnyOf(IEnumerable<int> ids) => random.GetItems([.. ids], 1)[0];

        void ChangeSlot(ISlotMgr mgr)
        {
            int slot = random.Next(mgr.Kind.Slots);
            // A filled slot is emptied about one time in three. Otherwise something not yet worn
            // in any slot is put on, replacing what was there.
            if (mgr.GetDress(slot) != 0 && random.Next(3) == 0) mgr.TakeOff(slot);
            else mgr.PutOn(AnyOf(mgr.Kind.Ids.Where(id => mgr.GetDressedIndex(id) < 0)), slot);
        }
    }

    /// <summary>Without the buffs that end by themselves.</summary>
    private static List<string> Describe()
    {
        // Timed buffs depend on the moment and would not survive a restart, so they are dropped
        // before the party is described.
        Leader.ResetHero();
        return
        [
            .. Leader.skillComp!.GetEquipSkills().Select(skill => $"skill {skill.Id} at {skill.Level}").Order(),
            .. Leader.modifierComp!.Modifiers.Select(buff => $"buff {buff.Data.ID} at {buff.Creator.Level}").Order(),
            .. AttributeDescConfigTable.Ins.Rows.Select(row =>
                $"attribute {row.TypeId}: {GameRules.GetPlayerAttr(row.TypeId, false)}"),
            .. GameRules.Partners.Where(partner => partner.HasPartner)
                .Select(partner => $"companion {partner.configId}: {partner.GetBigAttrValue(AttrId.Attack, false)}"),
        ];
    }
}
