using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The hero roster and the hero in use.</summary>
public sealed class HeroMgr : BaseMgr<HeroMgr>
{
    private bool _hasAttrs;

    /// <summary>The hero in use.</summary>
    public int Dresses { get; private set; }

    /// <summary>What owned heroes grant, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    public override void AddEvent()
    {
        TcpNetworkMgr.Ins.RegisterMsgEvent(Protocol.Game.HeroInfoList, AckHeroList);
        TcpNetworkMgr.Ins.RegisterMsgEvent(Protocol.Game.HeroAttr, AckHeroAttr);
    }

    public override void RemoveEvent()
    {
        TcpNetworkMgr.Ins.RemoveMsgEvent(Protocol.Game.HeroInfoList);
        TcpNetworkMgr.Ins.RemoveMsgEvent(Protocol.Game.HeroAttr);
    }

    public override void ResetData()
    {
        Dresses = 0;
        Attrs.Clear();
        _hasAttrs = false;
    }

    /// <summary>What the stars of all heroes make of the attack together, per 10000.</summary>
    public long GetAllHeroTupoAtkPercent() => 10000;

    /// <summary>The skill of the hero in use, 0 while he has not learned it.</summary>
    public int GetEquipSkill() => 0;

    private void AckHeroList(ByteBuf buffer)
    {
        int previous = Dresses;
        Dresses = NetUtil.Deserialize<S2CHeroList>(buffer).Dresses;
        if (previous != 0 && previous != Dresses) EventDispatcher.TriggerEvent(EventID.HERO_DRESS, previous, Dresses);
    }

    private void AckHeroAttr(ByteBuf buffer)
    {
        Attrs.Clear();
        AttrUtil.ParseToMap(NetUtil.Deserialize<S2CHeroAttr>(buffer).AttrSet, Attrs);
        if (_hasAttrs) EventDispatcher.TriggerEvent(EventID.HERO_ATTR_CHANGE);
        _hasAttrs = true;
    }
}
