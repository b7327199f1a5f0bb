/*
 * Registers the requests, lists and goals for weapons, armour, companions and skills. Keep builds
 * a Shelf for each of the four categories, and the handlers only pick the shelf, pass on the
 * request's fields and wrap the outcome in the message type of their kind. The rules of levelling,
 * wearing and merging are the shelf's. Weapons and armour share their messages, so equipment needs
 * the extra step of choosing between two shelves.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Leads the messages of equipment, companions and skills, alike but in name, to a <see cref="Shelf"/> each.</summary>
internal sealed class CollectibleRules : Feature
{
    /// <summary>What a request to grow all equipment means.</summary>
    private const int AllWeapons = 0, AllArmour = 1;

    public CollectibleRules(Rulebook rules) : base(rules)
    {
        StateEquipment();
        StateCompanions();
        StateSkills();
    }

    private void StateEquipment()
    {
        // Both shelves name the same two messages, as one list and one attribute message cover all
        // equipment.
        var weapons = Keep(ItemConfigTable.Category_Weapon, Game.EquipInfoList, Game.EquipAttr);
        var armour = Keep(ItemConfigTable.Category_Armor, Game.EquipInfoList, Game.EquipAttr);
        Lists(Game.EquipInfoList, player => new S2CEquipList
        {
            Equips = { weapons.Items<EquipItem>(player), armour.Items<EquipItem>(player) },
            DressWeapon = weapons.Worn(player)[0],
            DressArmor = armour.Worn(player)[0],
        });
        // Weapons add to attack and armour to health; the bonuses of companions and skills both go
        // to attack.
        Lists(Game.EquipAttr, player => new S2CEquipAttr
        {
            AttrSet = new AttrSet { AtkPercent = weapons.Bonus(player), HpPercent = armour.Bonus(player) },
        });

        OnAct<C2SEquipStrength>(Game.EquipStrength, (player, it) => Of(it.ItemConfigId).LevelUp(player, it.ItemConfigId));
        // Equipment has one place for each shelf, so the index is fixed at 0, the same that the
        // list reads from Worn.
        OnAct<C2SEquipPuton>(Game.EquipPuton, (player, it) => Of(it.ItemConfigId).PutOn(player, it.ItemConfigId, 0));
        OnAct<C2SEquipTakeoff>(Game.EquipTakeoff, (player, it) => Of(it.ItemConfigId).TakeOff(player, it.ItemConfigId, 0));
        // CodeOf turns a refusal into the reply's code, so the client still learns which item its
        // request was about.
        On<C2SEquipCompound>(Game.EquipCompound, (player, request) => new S2CEquipCompound
        {
            ItemConfigId = request.ItemConfigId,
            Code = Refusal.CodeOf(() => Of(request.ItemConfigId).Merge(player, request.ItemConfigId)),
        });
        On<C2SEquipStrengthBatch>(Game.EquipStrengthBatch, (player, request) =>
        {
            // Created first because GrowAll writes the levelled and the merged items straight into
            // the reply's lists.
            var reply = new S2CEquipStrengthBatch();
            // OfType is called inside CodeOf, so an unknown type becomes a code in the reply, too.
            reply.Code = Refusal.CodeOf(() => OfType(request.Type).GrowAll(player, reply.LevelUpItems, reply.CompoundItems));
            return reply;
        });

        // Any id that is not a weapon goes to the armour shelf, even one that is no equipment at
        // all.
        Shelf Of(int itemId) => weapons.Kind.Has(itemId) ? weapons : armour;
        Shelf OfType(int type) => type switch { AllWeapons => weapons, AllArmour => armour, _ => throw new Refusal(Tip.NotFulfilled) };
    }

    private void StateCompanions()
    {
        var shelf = Keep(ItemConfigTable.Category_Companion, Game.CompanionInfoList, Game.CompanionAttr);
        // Dresses lists the places in order, with 0 for an empty one, so a position in it stands
        // for a place.
        Lists(Game.CompanionInfoList, player => new S2CCompanionList
        {
            Companions = { shelf.Items<CompanionItem>(player) }, Dresses = { shelf.Worn(player) },
        });
        Lists(Game.CompanionAttr, player => new S2CCompanionAttr { AttrSet = new AttrSet { AtkPercent = shelf.Bonus(player) } });

        OnAct<C2SCompanionStrength>(Game.CompanionStrength, (player, it) => shelf.LevelUp(player, it.ItemConfigId));
        // Unlike equipment, companions have several places, and the request's Index names the one
        // that is meant.
        OnAct<C2SCompanionPuton>(Game.CompanionPuton, (player, it) => shelf.PutOn(player, it.ItemConfigId, it.Index));
        OnAct<C2SCompanionTakeoff>(Game.CompanionTakeoff, (player, it) => shelf.TakeOff(player, it.ItemConfigId, it.Index));
        On<C2SCompanionCompound>(Game.CompanionCompound, (player, request) => new S2CCompanionCompound
        {
            ItemConfigId = request.ItemConfigId,
            Code = Refusal.CodeOf(() => shelf.Merge(player, request.ItemConfigId)),
        });
        On<C2SCompanionStrengthBatch>(Game.CompanionStrengthBatch, (player, _) =>
        {
            var reply = new S2CCompanionStrengthBatch();
            reply.Code = Refusal.CodeOf(() => shelf.GrowAll(player, reply.LevelUpItems, reply.CompoundItems));
            return reply;
        });
    }

    /// <summary>
    /// Works as for companions, with one shelf and a place chosen by Index, but with message types
    /// of its own.
    /// </summary>
    private void StateSkills()
    {
        var shelf = Keep(ItemConfigTable.Category_Skill, Game.SkillInfoList, Game.SkillAttr);
        Lists(Game.SkillInfoList, player => new S2CSkillList
        {
            Skills = { shelf.Items<SkillItem>(player) }, Dresses = { shelf.Worn(player) },
        });
        Lists(Game.SkillAttr, player => new S2CSkillAttr { AttrSet = new AttrSet { AtkPercent = shelf.Bonus(player) } });

        OnAct<C2SSkillStrength>(Game.SkillStrength, (player, it) => shelf.LevelUp(player, it.ItemConfigId));
        OnAct<C2SSkillPuton>(Game.SkillPuton, (player, it) => shelf.PutOn(player, it.ItemConfigId, it.Index));
        OnAct<C2SSkillTakeoff>(Game.SkillTakeoff, (player, it) => shelf.TakeOff(player, it.ItemConfigId, it.Index));
        On<C2SSkillCompound>(Game.SkillCompound, (player, request) => new S2CSkillCompound
        {
            ItemConfigId = request.ItemConfigId,
            Code = Refusal.CodeOf(() => shelf.Merge(player, request.ItemConfigId)),
        });
        On<C2SSkillStrengthBatch>(Game.SkillStrengthBatch, (player, _) =>
        {
            var reply = new S2CSkillStrengthBatch();
            reply.Code = Refusal.CodeOf(() => shelf.GrowAll(player, reply.LevelUpItems, reply.CompoundItems));
            return reply;
        });
    }

    /// <summary>
    /// Makes the shelf the keeper of its category, so items of that category given to a player, as
    /// from an opened bundle, arrive there. It must run before the handlers are registered, since
    /// they capture the shelf it returns.
    /// </summary>
    private Shelf Keep(int category, Game list, Game attributes)
    {
        var shelf = new Shelf(new CollectibleKind(Tables, category), list, attributes);
        Keeps(category, shelf);
        Measures(Goal.ItemsOwned, category, player => shelf.Owned(player).Count());
        // Empty places hold 0 and must not count: worn ids of 5, 0 and 7 make 2.
        Measures(Goal.ItemsWorn, category, player => shelf.Worn(player).Count(id => id != 0));
        // Lets the goal of levelling items ask this shelf whether anything is left to level.
        Exhausts(Goal.ItemLevelUps, shelf.IsAtTop);
        return shelf;
    }
}
