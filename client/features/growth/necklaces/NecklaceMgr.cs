/*
 * Keeps the player's necklaces and the id of the worn one, and is where requests about them are
 * sent and replies taken in. A request changes nothing here: Items and Dress change when a reply
 * arrives, and events then tell the rest of the client. Each reply is stored before its events are
 * raised, so listeners that read back through the questions see the new state. Dress depends on
 * Items, which makes the order of changes to the two matter.
 */
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The bag of necklaces and the one that is worn.</summary>
public sealed class NecklaceMgr : BaseMgr<NecklaceMgr>
{
    /// <summary>
    /// Values for the Action field of the wear request, which serves both putting on and taking
    /// off.
    /// </summary>
    private const int Wear = 0, TakeOff = -1;

    /// <summary>By id, in the order in which they first came.</summary>
    public OrderedDictionary<int, NecklaceObj> Items { get; } = [];

    /// <summary>The worn necklace; 0 for none, and as soon as it has left the bag.</summary>
    public int Dress { get => ExistNecklace(field) ? field : 0; private set => field = ExistNecklace(value) ? value : 0; }

    /// <summary>
    /// Read through Dress, so it turns null as soon as the worn necklace leaves the bag, and the
    /// bonuses below fall to 0.
    /// </summary>
    private NecklaceObj? Worn => GetNecklaceData(Dress);

    public override void AddEvent()
    {
        Handle(Game.NecklaceOwnedList, AckNecklaceList);
        Handle(Game.NecklaceNewItem, AckNewNecklaceList);
        Handle(Game.NecklaceStrengthening, AckNecklaceStrength);
        Handle(Game.NecklaceDecompose, AckNecklaceDecompose);
        Handle(Game.NecklaceBatchDecompose, AckNecklaceDecomposeBatch);
        Handle(Game.NecklaceWear, AckNecklaceWear);
    }

    public override void ResetData()
    {
        // Clearing the bag alone would make Dress read 0 but keep the old id behind it, and a
        // later necklace with that id would count as worn.
        Dress = 0;
        Items.Clear();
    }

    // ---- Questions

    public bool ExistNecklace(int necklaceId) => Items.ContainsKey(necklaceId);
    public NecklaceObj? GetNecklaceData(int necklaceId) => Items.GetValueOrDefault(necklaceId);
    public int GetNecklaceLevel(int necklaceId) => GetNecklaceData(necklaceId)?.Level ?? 1;
    public int GetNecklaceStrength(int necklaceId) => GetNecklaceData(necklaceId)?.StrengthenLevel ?? 0;
    public int GetDecomposeReward(int necklaceId) => GetNecklaceData(necklaceId)?.Yield ?? 0;
    public bool CanDecompose(int necklaceId) => ExistNecklace(necklaceId) && necklaceId != Dress;
    public bool HasNecklaceReddot() => Dress == 0 && Items.Count > 0;

    /// <summary>
    /// At the top level this is false whatever the player owns. Below it, a cost of 30 needs a
    /// count of 30 or more.
    /// </summary>
    public bool CanStrength(int necklaceId) => GetNecklaceData(necklaceId) is { IsAtTop: false } necklace
        && ItemMgr.Ins.GetCount(InitConfigTable.Ins.GetNecklaceResId()) >= necklace.StrengthCost;

    /// <summary>Those with less attack than the worn one, or than the best while none is worn.</summary>
    public List<int> GetWeakerIds()
    {
        // With attacks 100, 300, 500 and the 300 worn, only the 100 is weaker. With none worn the
        // measure is 500, so 100 and 300 are. An empty bag measures 0 and gives an empty list.
        int measure = Worn?.AtkPercent ?? Items.Values.Select(necklace => necklace.AtkPercent).DefaultIfEmpty().Max();
        return [.. Items.Values.Where(necklace => necklace.AtkPercent < measure).Select(necklace => necklace.NecklaceId)];
    }

    /// <summary>What the worn necklace grants.</summary>
    public long GetAttr(int attrId) => attrId <= AttrId.HeroExpPercent ? AttrUtil.GetAttrVal(Worn?.Attrs, attrId) : 0;

    /// <summary>The skill that the worn necklace favours, 0 for none.</summary>
    public int GetEquipSkill() => Worn?.SkillId ?? 0;

    /// <summary>What it adds to that skill's damage, per 10000.</summary>
    public int GetEquipSkillDamage() => Worn?.SkillDamage ?? 0;

    // ---- Requests

    public void ReqNecklaceStrength(int necklaceId)
    {
        // An id that is not in the bag is dropped silently, as the request needs its ConfigId.
        // Level and price are not checked here; callers ask CanStrength first.
        if (GetNecklaceData(necklaceId) is not { } necklace) return;
        NetUtil.Send(Game.NecklaceStrengthening,
            new C2SStrengthenNL { NecklaceId = necklaceId, NecklaceConfId = necklace.ConfigId });
    }

    public void ReqNecklaceDecompose(int necklaceId)
    {
        // This check also guards the indexer below, which would throw for an id that is not in the
        // bag.
        if (!CanDecompose(necklaceId)) return;
        NetUtil.Send(Game.NecklaceDecompose,
            new C2SDecomposeNL { NecklaceId = necklaceId, NecklaceConfId = Items[necklaceId].ConfigId });
    }

    /// <summary>Whether it was sent.</summary>
    public bool ReqNecklaceDecomposeBatch(List<int> necklaceIds)
    {
        // One worn or missing id holds back the whole batch, and false tells the caller that no
        // reply will come.
        if (!necklaceIds.All(CanDecompose)) return false;
        NetUtil.Send(Game.NecklaceBatchDecompose, new C2SBatchDecomposeNL { NecklaceIds = { necklaceIds } });
        return true;
    }

    public void ReqNecklacePuton(int necklaceId) => ReqWear(necklaceId, Wear);

    public void ReqNecklaceTakeoff(int necklaceId)
    {
        // With nothing worn, an id of 0 passes this test and ends at the bag lookup in ReqWear.
        if (necklaceId == Dress) ReqWear(necklaceId, TakeOff);
    }

    private void ReqWear(int necklaceId, int action)
    {
        if (GetNecklaceData(necklaceId) is not { } necklace) return;
        NetUtil.Send(Game.NecklaceWear,
            new C2SWearNecklace { NecklaceId = necklaceId, NecklaceConfId = necklace.ConfigId, Action = action });
    }

    // ---- Replies

    private void AckNecklaceList(ByteBuf buffer)
    {
        var list = NetUtil.Deserialize<S2CNecklaces>(buffer);
        // The bag must be filled first: the setter of Dress turns an id that is not in the bag
        // into 0.
        Store(list.Necklaces);
        Dress = list.EquippedNecklack;
    }

    private void AckNewNecklaceList(ByteBuf buffer)
    {
        Store(NetUtil.Deserialize<S2CNewNecklace>(buffer).Necklaces);
        EventDispatcher.TriggerEvent(EventID.EQUIP_CHANGE);
        EventDispatcher.TriggerEvent(EventID.HERO_REDDOT);
    }

    private void Store(IEnumerable<NecklaceObj> necklaces)
    {
        // A known id gets the new object in its old place, a new id goes to the end, and necklaces
        // that are not named stay.
        foreach (NecklaceObj necklace in necklaces) Items[necklace.NecklaceId] = necklace;
    }

    private void AckNecklaceStrength(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CStrengthenNL>(buffer);
        // The stored object is changed in place, so its place in the bag stays and the numbers
        // derived from StrengthenLevel follow at once. An unknown id changes nothing, yet the
        // level-up event is still raised.
        if (GetNecklaceData(reply.NecklaceId) is { } necklace)
        {
            necklace.StrengthenLevel = reply.StrengthenLevel;
            AttrUtil.ParseToAttrSet(reply.AddAttrs, necklace.Attrs ??= new AttrSet());
        }
        EventDispatcher.TriggerEvent(EventID.NECKLACE_LEVELUP);
        if (reply.NecklaceId == Dress) AnnounceWorn(skillChanged: true);
    }

    private void AckNecklaceDecompose(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CDecomposeNL>(buffer);
        Drop([reply.NecklaceId], [.. reply.ShowItems]);
    }

    private void AckNecklaceDecomposeBatch(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CBatchDecomposeNL>(buffer);
        Drop(reply.NecklaceIds, [.. reply.ShowItems]);
    }

    private void Drop(IEnumerable<int> necklaceIds, List<ShowItem> yield)
    {
        // Must be read before the removal, because Dress answers 0 once its necklace is gone. If 7
        // is worn and 7 and 9 are dropped, worn is 7 and Dress is 0, so the attribute change is
        // announced; dropping 9 alone leaves them equal.
        int worn = Dress;
        foreach (int id in necklaceIds) Items.Remove(id);

        EventDispatcher.TriggerEvent(EventID.EQUIP_CHANGE);
        if (worn != Dress) EventDispatcher.TriggerEvent(EventID.NECKLACE_ATTR_CHANGE);
        // The dot that asks to wear one goes with the last necklace.
        if (Items.Count == 0) EventDispatcher.TriggerEvent(EventID.HERO_REDDOT);
        RewardMgr.Ins.ShowReceived(yield, "分解获得");
    }

    private void AckNecklaceWear(ByteBuf buffer)
    {
        // Taken before Dress changes. The skill event is left out only if there was no skill
        // before and there is none after; a swap between two necklaces with the same skill still
        // raises it.
        int skillBefore = GetEquipSkill();
        Dress = NetUtil.Deserialize<S2CWearNecklace>(buffer).EquippedNecklack;
        AnnounceWorn(skillChanged: skillBefore != 0 || GetEquipSkill() != 0);
        EventDispatcher.TriggerEvent(EventID.HERO_REDDOT);
    }

    private static void AnnounceWorn(bool skillChanged)
    {
        EventDispatcher.TriggerEvent(EventID.NECKLACE_ATTR_CHANGE);
        if (skillChanged) EventDispatcher.TriggerEvent(EventID.SKILL_NECKLACE_CHANGED);
        // Raised last, so the attribute and skill listeners have run before those that redraw for
        // the worn necklace.
        EventDispatcher.TriggerEvent(EventID.EQUIP_DRESS);
    }
}
