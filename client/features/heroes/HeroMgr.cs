using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The hero roster and the hero in use.</summary>
public sealed class HeroMgr : BaseMgr<HeroMgr>
{
    private const int LevellingUp = 1, StarringUp = 2;
    private const int SkillLevel = 1;  // a hero's skill never grows

    private readonly GrantedAttributes _attrs = new(EventID.HERO_ATTR_CHANGE);
    private readonly BusyFlag _busy = new();
    private bool Inited;

    /// <summary>The owned heroes by id.</summary>
    public Dictionary<int, HeroItem> Items { get; } = [];

    /// <summary>The hero in use.</summary>
    public int Dresses { get; private set; }

    /// <summary>What owned heroes grant, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs => _attrs.Map;

    /// <summary>Not 0 while a level or a star is asked for.</summary>
    public int CurState => _busy.State;

    public override void AddEvent()
    {
        Handle(Game.HeroInfoList, AckHeroList);
        Handle(Game.HeroAttr, AckHeroAttr);
        Handle(Game.HeroBuy, AckHeroBuy);
    }

    public override void ResetData()
    {
        (Inited, Dresses) = (false, 0);
        Items.Clear();
        _attrs.Clear();
    }

    // ---- Questions

    public HeroItem? GetHeroData(int heroId) => Items.GetValueOrDefault(heroId);
    public bool ExistHero(int heroId) => Items.ContainsKey(heroId);
    public int GetHeroLevel(int heroId) => GetHeroData(heroId)?.Level ?? 0;
    public int GetHeroStar(int heroId) => GetHeroData(heroId)?.Star ?? 0;
    public int GetDressedLevel() => GetHeroLevel(Dresses);
    public ItemConfig? GetDressedConfig() => ExistHero(Dresses) ? ItemConfigTable.Ins.GetConfigItemById(Dresses) : null;
    public int GetCurrentCount() => Items.Count;
    public int GetTotalCount() => HeroListConfigTable.Ins.AllHeroIds.Count;
    public bool HasAnyHeroStar() => Items.Values.Any(hero => hero.Star > 0);
    public long GetHeroSystemOwnedAttr(int attrId) => Attrs[attrId];
    public int GetHeroMaxLevel() => Items.Values.Max(hero => (int?)hero.Level) ?? 0;

    /// <summary>What the game shows as the player's level.</summary>
    public int GetHeroTotalLevel() => Items.Values.Sum(hero => hero.Level);

    /// <summary>He gains no more levels until he has taken his next star.</summary>
    public bool IsAtStarGate(int heroId) =>
        GetHeroData(heroId) is { } hero && hero.Level == HeroStarConfigTable.Ins.RequiredLevel(hero.Star + 1);

    public bool IsAtTopLevel(int heroId) => !HeroLevelConfigTable.Ins.ContainKey(GetHeroLevel(heroId) + 1);

    /// <summary>What the stars of all heroes make of the attack together, per 10000.</summary>
    public long GetAllHeroTupoAtkPercent()
    {
        float factor = 1;
        foreach ((int id, HeroItem hero) in Items)
        {
            float bonus = HeroStarConfigTable.Ins.GetAttrValue(hero.Star, ItemConfigTable.Ins.GetQuality(id));
            factor *= bonus / PerTenThousand.One + 1;
        }
        return (long)(factor * PerTenThousand.One);
    }

    /// <summary>The skill of the hero in use, 0 while he has not learned it.</summary>
    public int GetEquipSkill() => LearnedSkill(Dresses, GetDressedLevel());

    public List<int> GetEquipSkills(List<int> heroIds) =>
        [.. heroIds.Select(id => LearnedSkill(id, GetHeroLevel(id))).Where(skill => skill != 0)];

    public bool HasHeroReddot() =>
        EquipMgr.Ins.HasWeaponReddot() || EquipMgr.Ins.HasArmorReddot() || NecklaceMgr.Ins.HasNecklaceReddot();
    public bool HasTotalReddot() => HasHeroReddot() || SkillMgr.Ins.HasSkillReddot();

    private static int LearnedSkill(int heroId, int level) =>
        level > 0 && HeroListConfigTable.Ins.GetConfigItemById(heroId) is { } row && level >= row.skillUnlockLevel ? row.SkillId : 0;

    // ---- Requests

    public void ReqHeroStrength(int heroId, int stones)
    {
        _busy.State = LevellingUp;
        NetUtil.Send(Game.HeroStrength, new C2SHeroStrength { ItemConfigId = heroId, Exp = stones });
    }

    public void ReqHeroStar(int heroId)
    {
        _busy.State = StarringUp;
        NetUtil.Send(Game.HeroStar, new C2SHeroStar { ItemConfigId = heroId });
    }

    public void ReqHeroPuton(int heroId) => NetUtil.Send(Game.HeroPuton, new C2SHeroPuton { ItemConfigId = heroId });

    public void ReqHeroBuy(int heroId) => NetUtil.Send(Game.HeroBuy, new C2SHeroBuy { ItemConfigId = heroId });

    // ---- Replies

    /// <summary>A list may name only the heroes who changed. Of each kind of change the last one is announced.</summary>
    private void AckHeroList(ByteBuf buffer)
    {
        var list = NetUtil.Deserialize<S2CHeroList>(buffer);
        _busy.State = 0;

        HeroItem? levelled = null, starred = null;
        int joined = 0;
        foreach (HeroItem hero in list.Heros)
        {
            if (GetHeroData(hero.ItemConfigId) is { } old)
            {
                // Experience alone counts, too: the roster waits for it.
                if (old.Level < hero.Level || old.Exp != hero.Exp) levelled = old;
                if (old.Star < hero.Star) starred = old;
            }
            else joined = hero.ItemConfigId;
            Items[hero.ItemConfigId] = hero;
        }
        int previous = Dresses;
        Dresses = list.Dresses;

        if (levelled != null) AnnounceLevel(levelled.ItemConfigId, levelled.Level);
        if (starred != null) EventDispatcher.TriggerEvent(EventID.HERO_STAR_UP, starred.ItemConfigId, starred.Star);
        if (previous != 0 && previous != Dresses) AnnounceDress(previous);
        if (joined != 0 && Inited) EventDispatcher.TriggerEvent(EventID.HERO_NEW_GET, joined);
        Inited = true;
    }

    private void AnnounceLevel(int heroId, int oldLevel)
    {
        EventDispatcher.TriggerEvent(EventID.HERO_LEVEL_UP, heroId, oldLevel);
        EventDispatcher.TriggerEvent(EventID.MODULE_CHECK_UNLOCK, (int)ConditionTypes.HeroLevel);
        if (heroId == Dresses && LearnedSkill(heroId, oldLevel) == 0) AnnounceSkill();
    }

    private void AnnounceDress(int previous)
    {
        EventDispatcher.TriggerEvent(EventID.HERO_DRESS, previous, Dresses);
        if (LearnedSkill(previous, GetHeroLevel(previous)) is > 0 and var skill)
            EventDispatcher.TriggerEvent(EventID.SKILL_DISBOARD, skill);
        AnnounceSkill();
    }

    private void AnnounceSkill()
    {
        if (GetEquipSkill() is > 0 and var skill) EventDispatcher.TriggerEvent(EventID.SKILL_EQUIP, skill, SkillLevel);
    }

    private void AckHeroAttr(ByteBuf buffer) => _attrs.Refill(NetUtil.Deserialize<S2CHeroAttr>(buffer).AttrSet);

    /// <summary>A bought hero arrives with a list.</summary>
    private static void AckHeroBuy(ByteBuf buffer) => Asking.IsGranted(NetUtil.Deserialize<S2CHeroBuy>(buffer).Code);
}
