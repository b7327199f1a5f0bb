/*
 * Feeds lists of skills, equipment and companions to the client and compares the events they raise
 * with an exact sequence. The helpers subscribe to events by name and write each one heard, with
 * its arguments, into a shared list. AssertHeard compares that list and empties it, so each check
 * covers only what came since the one before.
 */
namespace Kestrune.Tests.Client.Collectibles;

/// <summary>The fight and the panels rely on which events a list raises, and in which order.</summary>
public class CollectibleMgrTests : GameTest
{
    private readonly List<string> _heard = [];

    public CollectibleMgrTests() => EnterGame();

    /// <summary>
    /// Finds the id through the name of the field, so that the same text serves to subscribe and to
    /// compare. A name that does not exist fails here with a null reference.
    /// </summary>
    private static int Id(string name) => (int)typeof(EventID).GetField(name)!.GetValue(null)!;

    private void Hear(params string[] names)
    {
        foreach (string name in names) EventDispatcher.Subscribe(Id(name), () => _heard.Add(name));
    }

    private void HearTwo(string name) => EventDispatcher.Subscribe(Id(name), (int a, int b) => _heard.Add($"{name} {a} {b}"));

    /// <summary>
    /// Compares the whole list, so an event too many fails just like one that is missing or out of
    /// order.
    /// </summary>
    private void AssertHeard(params string[] events)
    {
        Assert.Equal(events, _heard);
        _heard.Clear();
    }

    [Fact]
    public void A_skill_list_announces_rises_of_worn_skills_then_the_change_then_the_first_changed_slot()
    {
        // This list is the starting point and comes before anything is subscribed, so its own
        // events are not recorded.
        Receive(Game.SkillInfoList,
            new S2CSkillList { Skills = { Skill(70001, 3), Skill(70002, 1) }, Dresses = { 70001, 0, 0, 0, 0, 0 } });
        Hear("SKILL_CHANGE", "SKILL_REDDOT", "SKILL_DRESS");
        foreach (string name in (string[])["SKILL_UPGRADE", "SKILL_EQUIP", "SKILL_EQUIP_CHANGE"]) HearTwo(name);
        EventDispatcher.Subscribe(EventID.SKILL_DISBOARD, (int id) => _heard.Add($"SKILL_DISBOARD {id}"));

        Receive(Game.SkillInfoList,
            new S2CSkillList { Skills = { Skill(70001, 4), Skill(70002, 2) }, Dresses = { 70002, 0, 0, 0, 0, 0 } });
        // Both skills rose by a level, but only 70002 is worn in the new list, so only its rise is
        // announced.
        AssertHeard("SKILL_UPGRADE 70002 2", "SKILL_CHANGE", "SKILL_REDDOT",
            "SKILL_DRESS", "SKILL_DISBOARD 70001", "SKILL_EQUIP 70002 2", "SKILL_EQUIP_CHANGE 0 70002");

        // A list without skills leaves the levels alone, so 70001 stays at 4. Slots 0 and 1 both
        // change, but only slot 0 is announced, with -1 for empty.
        Receive(Game.SkillInfoList, new S2CSkillList { Dresses = { 0, 70001, 0, 0, 0, 0 } });
        AssertHeard("SKILL_DRESS", "SKILL_DISBOARD 70002", "SKILL_EQUIP_CHANGE 0 -1");
        Assert.Equal(4, SkillMgr.Ins.GetSkillLevel(70001));

        static SkillItem Skill(int id, int level) => new() { ItemConfigId = id, Level = level };
    }

    [Fact]
    public void The_first_equipment_list_is_silent_and_later_ones_say_what_changed()
    {
        // Entering the game has already brought a list, so the manager is reset to make the next
        // one its first.
        EquipMgr.Ins.ResetData();
        Hear("EQUIP_INITED", "HERO_REDDOT", "EQUIP_CHANGE", "EQUIP_DRESS");
        var list = new S2CEquipList { Equips = { new EquipItem { ItemConfigId = 10001, Level = 1 } }, DressWeapon = 10001 };
        Receive(Game.EquipInfoList, list);
        AssertHeard("EQUIP_INITED");

        Receive(Game.EquipInfoList, new S2CEquipList { DressWeapon = 10001 });
        AssertHeard("HERO_REDDOT");

        list.DressWeapon = 0;
        Receive(Game.EquipInfoList, list);
        AssertHeard("HERO_REDDOT", "EQUIP_CHANGE", "EQUIP_DRESS");
        // With no weapon worn, the owned 10001 is better than nothing and gets recommended.
        Assert.Equal(10001, EquipMgr.Ins.HasWeaponItemReddot());
    }

    [Fact]
    public void Only_a_weapon_that_grants_more_than_the_worn_one_is_recommended()
    {
        EquipMgr equipment = EquipMgr.Ins;
        var owned = new[] { 10001, 10010, 20020 }.Select(id => new EquipItem { ItemConfigId = id, Level = 1 });
        Receive(Game.EquipInfoList, new S2CEquipList { Equips = { owned }, DressWeapon = 10010 });
        int best = equipment.GetDressedBonus(10010);
        // The bonus must be greater than the given one: a limit just below that of 10010 finds it,
        // its own bonus finds nothing and gives 0.
        Assert.Equal((10010, 0), (equipment.GetWeaponEquipAttrMaxId(best - 1), equipment.GetWeaponEquipAttrMaxId(best)));
        Assert.Equal((0, 20020), (equipment.HasWeaponItemReddot(), equipment.HasArmorItemReddot()));
    }

    [Fact]
    public void A_merge_of_something_unknown_shows_nothing_and_still_ends_the_wait()
    {
        Hear("COMPANION_CHANGE");
        Receive(Game.CompanionCompound, new S2CCompanionCompound { ItemConfigId = 49999 });
        Play(0.2f);
        AssertHeard("COMPANION_CHANGE");
        Assert.False(IsOpen<SkillCompoundTipsUIView>());
        Assert.Equal("0", CompanionMgr.Ins.GetCompanionAtkForDisplay(49999));
    }
}
