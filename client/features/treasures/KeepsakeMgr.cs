using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>
/// What the managers of treasures and supplies share. All that is owned adds to the attributes, and the one that is worn of each
/// type gives the hero a passive skill.
/// </summary>
public abstract class KeepsakeMgr<TMgr, TDetail>(Func<TDetail, int> idOf, Func<TDetail, int> levelOf) : BaseMgr<TMgr>, IKeepsakeMgr
    where TMgr : KeepsakeMgr<TMgr, TDetail>, new()
{
    /// <summary>What is owned, by id.</summary>
    public Dictionary<int, TDetail> Items { get; } = [];

    /// <summary>The id that is worn, by type; 0 for none.</summary>
    public DictionaryEx<int, int> Dresses { get; } = new(0);

    /// <summary>What all that is owned grants, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    public int FoundCount => Items.Count;

    public abstract IKeepsakeTable Catalogue { get; }
    protected abstract IKeepsakeLevelTable Skills { get; }

    public override void ResetData()
    {
        Items.Clear();
        Dresses.Clear();
        Attrs.Clear();
    }

    public int GetLevel(int id) => Items.TryGetValue(id, out TDetail? item) ? levelOf(item) : 0;
    public int GetWorn(int type) => Dresses[type];
    public bool IsWorn(int id) => id > 0 && Dresses[Catalogue.GetTypeById(id)] == id;
    public bool IsDressedType(int type) => Dresses[type] > 0;
    public bool HasType(int type) => Catalogue.GetIdsByType(type)?.Exists(Items.ContainsKey) ?? false;

    public List<SkillItem> GetEquipSkills() => [.. Dresses.Values.Where(Items.ContainsKey).Select(SkillOf)];

    public string Describe(int id) => SkillLevelConfigTable.Ins.Find(Skills.GetSkillLevelId(id, Math.Max(GetLevel(id), 1))) is { } row
        ? UIUtil.ParserDescription(Catalogue.GetDescription(id), row)
        : Catalogue.GetDescription(id);

    protected void StoreList(IEnumerable<TDetail> items, AttrSet? attributes)
    {
        Items.Clear();
        foreach (TDetail item in items) Items[idOf(item)] = item;
        Attrs.Refill(attributes);
    }

    protected void StoreDresses(IEnumerable<int> ids)
    {
        Dresses.Clear();
        foreach (int id in ids) AddDress(id);
    }

    /// <summary>Answers with the level that it had before.</summary>
    protected int Store(TDetail item, AttrSet? changed)
    {
        int before = GetLevel(idOf(item));
        Items[idOf(item)] = item;
        AttrUtil.ParseToMap(changed, Attrs);
        return before;
    }

    /// <param name="id">0 in the empty reply to a refused request.</param>
    protected void AddDress(int id)
    {
        if (id != 0 && Catalogue.ExpectTypeOf(id) is { } type) Dresses[type] = id;
    }

    /// <summary>Tells the hero of a change in one place; 0 is nothing.</summary>
    protected void SwapSkills(int before, int now)
    {
        if (before == now) return;
        if (before > 0) EventDispatcher.TriggerEvent(EventID.SKILL_DISBOARD, SkillOf(before).ItemConfigId);
        if (now > 0) EventDispatcher.TriggerEvent(EventID.SKILL_EQUIP, SkillOf(now).ItemConfigId, SkillOf(now).Level);
    }

    protected void UpgradeSkill(int id, int levelBefore)
    {
        int skillLevel = SkillOf(id).Level;
        if (IsWorn(id) && GetLevel(id) > levelBefore && skillLevel != Skills.GetSkillLevel(id, levelBefore))
            EventDispatcher.TriggerEvent(EventID.SKILL_UPGRADE, Skills.GetSkillId(id, levelBefore), skillLevel);
    }

    private SkillItem SkillOf(int id) =>
        new() { ItemConfigId = Skills.GetSkillId(id, GetLevel(id)), Level = Skills.GetSkillLevel(id, GetLevel(id)), Count = 1 };
}
