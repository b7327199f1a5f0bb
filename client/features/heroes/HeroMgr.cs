using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The hero roster and the hero in use.</summary>
public sealed class HeroMgr : BaseMgr<HeroMgr>
{
    private readonly GrantedAttributes _attrs = new(EventID.HERO_ATTR_CHANGE);
    private S2CHeroList _list = new();

    /// <summary>The hero in use.</summary>
    public int Dresses => _list.Dresses;

    /// <summary>What owned heroes grant, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs => _attrs.Map;

    public override void AddEvent()
    {
        Handle(Game.HeroInfoList, AckHeroList);
        Handle(Game.HeroAttr, AckHeroAttr);
    }

    public override void ResetData()
    {
        _list = new S2CHeroList();
        _attrs.Clear();
    }

    /// <summary>What the stars of all heroes make of the attack together, per 10000.</summary>
    public long GetAllHeroTupoAtkPercent() => 10000;

    /// <summary>The skill of the hero in use, 0 while he has not learned it.</summary>
    public int GetEquipSkill() => 0;

    /// <summary>What the game shows as the player's level.</summary>
    public int GetHeroTotalLevel() => _list.Heros.Sum(hero => hero.Level);

    public int GetHeroMaxLevel() => _list.Heros.Count == 0 ? 0 : _list.Heros.Max(hero => hero.Level);
    public int GetCurrentCount() => _list.Heros.Count;
    public int GetTotalCount() => HeroListConfigTable.Ins.GetConfigItemCount();

    public bool HasHeroReddot() => EquipMgr.Ins.HasWeaponReddot() || EquipMgr.Ins.HasArmorReddot();
    public bool HasTotalReddot() => HasHeroReddot() || SkillMgr.Ins.HasSkillReddot();

    private void AckHeroList(ByteBuf buffer)
    {
        S2CHeroList old = _list;
        _list = NetUtil.Deserialize<S2CHeroList>(buffer);

        foreach (HeroItem hero in _list.Heros)
        {
            if (old.Heros.FirstOrDefault(h => h.ItemConfigId == hero.ItemConfigId) is not { } before) continue;
            if (hero.Level <= before.Level && hero.Exp <= before.Exp) continue;
            EventDispatcher.TriggerEvent(EventID.HERO_LEVEL_UP, hero.ItemConfigId, before.Level);
            EventDispatcher.TriggerEvent(EventID.MODULE_CHECK_UNLOCK, (int)ConditionTypes.HeroLevel);
        }
        if (old.Dresses != 0 && old.Dresses != Dresses) EventDispatcher.TriggerEvent(EventID.HERO_DRESS, old.Dresses, Dresses);
    }

    private void AckHeroAttr(ByteBuf buffer) => _attrs.Refill(NetUtil.Deserialize<S2CHeroAttr>(buffer).AttrSet);
}
