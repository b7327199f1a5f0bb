using System.Globalization;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Companions and their five places.</summary>
public sealed class CompanionMgr : BaseMgr<CompanionMgr>
{
    private S2CCompanionList _list = new();
    private readonly GrantedAttributes _attrs = new(EventID.COMPANION_ATTR_CHANGE);

    /// <summary>The companion in each place, 0 for an empty one.</summary>
    public IReadOnlyList<int> Dresses => _list.Dresses;

    /// <summary>What collected companions grant, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs => _attrs.Map;

    public bool HasCompanionReddot() => false;

    public override void AddEvent()
    {
        Handle(Game.CompanionInfoList, AckCompanionList);
        Handle(Game.CompanionAttr, AckCompanionAttr);
    }

    public override void ResetData()
    {
        _list = new S2CCompanionList();
        _attrs.Clear();
    }

    /// <summary>Its part of the hero's attack, per 10000, as decimal text.</summary>
    public string GetCompanionAtkFactor(int companionId) => LevelRow(companionId)?.AtkFactor.ToString(CultureInfo.InvariantCulture) ?? "0";

    /// <summary>Attacks a second, times 10000.</summary>
    public int GetCompanionAtkSpeed(int companionId) => LevelRow(companionId)?.atkSpeed ?? 1;

    private CompanionEquippedConfig? LevelRow(int companionId)
    {
        int level = _list.Companions.FirstOrDefault(companion => companion.ItemConfigId == companionId)?.Level ?? 1;
        int key = companionId * 1000 + Math.Max(level, 1);
        return CompanionEquippedConfigTable.Ins.ContainKey(key) ? CompanionEquippedConfigTable.Ins.GetConfigItemById(key) : null;
    }

    private void AckCompanionList(ByteBuf buffer)
    {
        S2CCompanionList previous = _list;
        _list = NetUtil.Deserialize<S2CCompanionList>(buffer);
        for (int i = 0; i < _list.Dresses.Count && i < previous.Dresses.Count; i++)
        {
            int now = _list.Dresses[i], before = previous.Dresses[i];
            if (now == before) continue;
            if (now == 0) EventDispatcher.TriggerEvent(EventID.COMPANION__EQUIP_TAKEOFF, i, before);
            else EventDispatcher.TriggerEvent(EventID.COMPANION__EQUIP_PUTON, i, now, before);
        }
    }

    private void AckCompanionAttr(ByteBuf buffer) => _attrs.Refill(NetUtil.Deserialize<S2CCompanionAttr>(buffer).AttrSet);
}
