/*
 * Does at most one thing a turn for the gear he wears and owns, trying weapons, armour, companions
 * and skills in that order. Equip serves the first two through EquipMgr, and Tend the last two
 * through the interface they share. In both, levelling up comes before wearing something better.
 */
using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>
/// Raises weapons, armour, companions and skills whenever it can: what he wears by its own button, the rest all at once. Wears
/// the best, and lets skills cast themselves.
/// </summary>
internal sealed class CollectibleHabit : Habit
{
    public override int Order => 10;

    public override bool Act(CampaignBot bot)
    {
        // These popups are closed each turn, whether or not anything is raised.
        UIRoot.CloseSingleUI<SkillCompoundTipsUIView>(true);
        UIRoot.CloseSingleUI<SkillLevelUpTipsUIView>(true);
        if (!SkillMgr.Ins.IsSlotLock(0) && !GameSettingMgr.Ins.IsAutoSkill) GameSettingMgr.Ins.SetAutoSkill(true);

        EquipMgr equipment = EquipMgr.Ins;
        return Equip(ModuleId.Weapons, EquipMgr.WeaponType, equipment.DressWeapon, equipment.HasWeaponItemReddot())
            || Equip(ModuleId.Armour, EquipMgr.ArmorType, equipment.DressArmor, equipment.HasArmorItemReddot())
            || Tend(CompanionMgr.Ins)
            || Tend(SkillMgr.Ins);
    }

    public override string Report() => $"weapon {EquipMgr.Ins.DressWeapon}, armour {EquipMgr.Ins.DressArmor}, " +
        $"companions {string.Join(' ', CompanionMgr.Ins.Dresses)}, skills {string.Join(' ', SkillMgr.Ins.Dresses)}";

    /// <summary>
    /// The id in better names the item to put on; 0 or less means there is none.
    /// </summary>
    private static bool Equip(int module, int type, int worn, int better)
    {
        if (!ModuleLockMgr.Ins.IsOpen(module)) return false;
        if (EquipMgr.Ins.CanLevelUp(worn)) EquipMgr.Ins.ReqEquipStrength(worn);
        else if (EquipMgr.Ins.CanAnyLevelUp(type)) EquipMgr.Ins.ReqEquipStrengthBatch(type);
        else if (better > 0) EquipMgr.Ins.ReqEquipPuton(better);
        else return false;
        return true;
    }

    /// <summary>A later item in the catalogue counts as the better one.</summary>
    private static bool Tend(ISlotMgr mgr)
    {
        if (mgr.IsSlotLock(0)) return false;
        if (mgr.CanAnyLevelUp())
        {
            int first = mgr.GetDress(0);
            // The first slot's item is raised alone while it can grow; otherwise everything goes
            // at once.
            if (first > 0 && mgr.GetHolding(first) is { CanGrow: true, IsAtTop: false }) mgr.LevelUp(first);
            else mgr.LevelUpAll();
            return true;
        }

        // Is 0 when nothing owned is left unworn, which the comparison below then turns down.
        int best = mgr.Kind.Ids.LastOrDefault(id => mgr.GetHolding(id) is { IsOwned: true, IsWorn: false });
        // The lowest id among the open slots: with 3, 7 and 5 worn and 6 as the best, 6 replaces
        // 3. Slot 0 is known to be open here, so there is one to find. A skill that is being cast
        // is not swapped out.
        int weakest = Enumerable.Range(0, mgr.Kind.Slots).Where(index => !mgr.IsSlotLock(index)).MinBy(mgr.GetDress);
        if (best <= mgr.GetDress(weakest) || SkillMgr.IsCasting(mgr.GetDress(weakest))) return false;
        mgr.PutOn(best, weakest);
        return true;
    }
}
