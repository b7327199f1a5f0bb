/*
 * Keeps what the server says of each set and works out which sets can grow. Both server messages
 * go through UpdateCollectionItem, which stores the set and tests it again, and then UpdateAttrs,
 * which renews the bonuses and raises events. Changes to equipment, companions or skills test the
 * stored sets of that type again, because readiness depends on member levels as well as on the
 * set's own. Views read levels and counts here once an event tells them to.
 */
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The levels of the collection's sets, and which of them can grow now.</summary>
public sealed class CollectionMgr : BaseMgr<CollectionMgr>
{
    public enum CollectionType { Equip = 1, Companion = 2, Skill = 3 }

    /// <summary>
    /// The type is part of the key, so a change in one kind of member tests only the sets of that
    /// kind.
    /// </summary>
    private readonly Dictionary<(CollectionType Type, int Id), CollectionDto> _sets = [];

    /// <summary>Only sets that the server has told of.</summary>
    private readonly HashSet<(CollectionType Type, int Id)> _canUpgrade = [];

    /// <summary>What the sets grant, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    public int CanUpgradeNum => _canUpgrade.Count;

    public override void AddEvent()
    {
        Handle(Game.CollectionInfo, CollectionInfoUpdate);
        Handle(Game.CollectionUpgrade, CollectionUpgradeCallback);
        Follow(CheckEquitUpgrade, EventID.EQUIP_INITED, EventID.EQUIP_CHANGE);
        Follow(CheckComUpgrade, EventID.COMPANION_INITED, EventID.COMPANION_CHANGE);
        Follow(CheckSkillUpgrade, EventID.SKILL_INITED, EventID.SKILL_CHANGE);

        void Follow(Action check, params int[] events)
        {
            foreach (int eventId in events) Listen(eventId, check);
        }
    }

    public override void ResetData()
    {
        _sets.Clear();
        _canUpgrade.Clear();
        Attrs.Clear();
    }

    /// <summary>How many sets of the type can grow; for any other value, how many in all.</summary>
    public int TypeRedPoint(CollectionType type) => Enum.IsDefined(type) ? _canUpgrade.Count(set => set.Type == type) : CanUpgradeNum;

    public CollectionDto? GetCollectionInfo(CollectionType type, int id) => _sets.GetValueOrDefault((type, id));

    public int GetLevel(CollectionListConfig set) => GetCollectionInfo((CollectionType)set.type, set.TypeId)?.Lv ?? 0;

    /// <summary>0 for what is not owned.</summary>
    public static int GetMemberLevel(CollectionListConfig set, int itemId) => (CollectionType)set.type switch
    {
        CollectionType.Equip => EquipMgr.Ins.GetEquipData(itemId)?.Level,
        CollectionType.Companion => CompanionMgr.Ins.GetCompanionData(itemId)?.Level,
        CollectionType.Skill => SkillMgr.Ins.GetSkillData(itemId)?.Level,
        _ => null,
    } ?? 0;

    /// <summary>
    /// False for an id without a config; otherwise the level table decides, and gets the member
    /// levels through the callback.
    /// </summary>
    public static bool CheckCanUpgrade(int id, int level) => CollectionListConfigTable.Ins.GetConfigItemById(id) is { } set
        && CollectionLevelConfigTable.Ins.CanUpgrade(set, level, item => GetMemberLevel(set, item));

    /// <summary>
    /// Changes nothing here: the level moves when CollectionUpgradeCallback receives the reply.
    /// </summary>
    public void ReqUpgradeCollection(int id, int type) =>
        NetUtil.Send(Game.CollectionUpgrade, new C2SCollectionUpgrade { Id = id, Type = type });

    private void CollectionInfoUpdate(ByteBuf buffer)
    {
        var info = NetUtil.Deserialize<S2CCollectionInfo>(buffer);
        // Sets are merged into those already known, and one that the message leaves out stays.
        // They are stored before UpdateAttrs, whose events make views read them.
        foreach (CollectionTypeDataDto group in info.TypeDatas)
            foreach (CollectionDto set in group.CollectionDtos)
                UpdateCollectionItem((CollectionType)group.Type, set);
        UpdateAttrs(info.Attrs);
        EventDispatcher.TriggerEvent(EventID.CollectionListUpdate);
    }

    private void CollectionUpgradeCallback(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CCollectionUpgrade>(buffer);
        // Without a set in the reply nothing is stored and no event is raised.
        if (reply.CollectionDto is not { } set) return;
        UpdateCollectionItem((CollectionType)set.Type, set);
        UpdateAttrs(reply.AddAttrs);
        EventDispatcher.TriggerEvent(EventID.CollectionItemUpdate, set);
    }

    private void UpdateAttrs(AttrSet? totals)
    {
        // The map is filled before the events, since listeners read the sums from Attrs.
        AttrUtil.ParseToMap(totals, Attrs);
        EventDispatcher.TriggerEvent(EventID.COLLECTION_ATTR_CHANGE);
        EventDispatcher.TriggerEvent(EventID.CollectionRedPointUpdate);
    }

    private void UpdateCollectionItem(CollectionType type, CollectionDto set)
    {
        if (!Enum.IsDefined(type)) return;
        _sets[(type, set.Id)] = set;
        UpdateUpgradeList(set);
    }

    private void CheckEquitUpgrade() => CheckTypeUpgrade(CollectionType.Equip);
    private void CheckComUpgrade() => CheckTypeUpgrade(CollectionType.Companion);
    private void CheckSkillUpgrade() => CheckTypeUpgrade(CollectionType.Skill);

    private void CheckTypeUpgrade(CollectionType type)
    {
        // Only _canUpgrade changes inside the loop, so walking _sets stays valid.
        foreach ((var key, CollectionDto set) in _sets)
            if (key.Type == type) UpdateUpgradeList(set);
        // Raised even if no count changed, because an open window also redraws member levels on
        // it.
        EventDispatcher.TriggerEvent(EventID.CollectionRedPointUpdate);
    }

    private void UpdateUpgradeList(CollectionDto set)
    {
        var type = (CollectionType)set.Type;
        // Add and Remove do nothing when the entry is already there or already gone, so a set may
        // be tested any number of times.
        if (Enum.IsDefined(type) && CheckCanUpgrade(set.Id, set.Lv)) _canUpgrade.Add((type, set.Id));
        else _canUpgrade.Remove((type, set.Id));
    }
}
