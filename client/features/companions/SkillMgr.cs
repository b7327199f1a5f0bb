using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Collected skills and their six places.</summary>
public sealed class SkillMgr : BaseMgr<SkillMgr>
{
    private S2CSkillList _list = new();
    private readonly GrantedAttributes _attrs = new(EventID.SKILL_ATTR_CHANGE);

    /// <summary>What collected skills grant, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs => _attrs.Map;

    /// <summary>The owned skills by id.</summary>
    public Dictionary<int, SkillItem> Items => _list.Skills.ToDictionary(skill => skill.ItemConfigId);

    public override void AddEvent()
    {
        Handle(Game.SkillInfoList, AckSkillList);
        Handle(Game.SkillAttr, AckSkillAttr);
    }

    public override void ResetData()
    {
        _list = new S2CSkillList();
        _attrs.Clear();
    }

    /// <summary>The skills in the places, in their order.</summary>
    public List<SkillItem> GetEquipSkills() =>
        [.. _list.Dresses.Select(id => _list.Skills.FirstOrDefault(skill => skill.ItemConfigId == id)).OfType<SkillItem>()];

    public bool IsSlotLock(int index) => !ModuleLockMgr.Ins.IsOpen(ModuleId.FirstSkillSlot + index);

    private void AckSkillList(ByteBuf buffer) => _list = NetUtil.Deserialize<S2CSkillList>(buffer);

    private void AckSkillAttr(ByteBuf buffer) => _attrs.Refill(NetUtil.Deserialize<S2CSkillAttr>(buffer).AttrSet);
}
