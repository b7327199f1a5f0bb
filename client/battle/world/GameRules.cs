using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// The one battle world: who takes part, which mode is played, and the three formulas on which the balance rests. In
/// those the order of multiplying and dividing counts, since every division cuts off.
/// </summary>
public static class GameRules
{
    private const int One = 10000;

    private static readonly Dictionary<GameModeTypes, GameModeBase> gameModeCache = [];

    public static PlayerEntity? player;
    public static CameraEntity? Camera;
    public static SceneEntity? Scene;

    /// <summary>Five places each; an empty one holds a unit, too.</summary>
    public static List<PartnerEntity> Partners = [];
    public static List<VirtualHeroEntity> VirtualHeros = [];

    /// <summary>The hero and all places stand; only then is there a power.</summary>
    public static bool HasInit;

    /// <summary>A button that repeats is held down: the change of power is told once, at its end.</summary>
    public static bool IsPressed;

    /// <summary>The power when it was pressed.</summary>
    public static BigInteger OldFight;

    /// <summary>The hold ended while its last purchase was on its way; the reply then tells the whole change.</summary>
    private static bool _awaitsLast;

    public static GameModeBase? GameMode { get; private set; }

    /// <summary>Makers of the modes. A side battle adds its own.</summary>
    public static Dictionary<GameModeTypes, Func<GameModeBase>> Modes { get; } = new()
    {
        [GameModeTypes.MainGame] = Campaign,
        [GameModeTypes.BossGo] = () => new BossGoGameMode(),
        [GameModeTypes.MoneyGame] = () => new MoneyGameMode(),
        [GameModeTypes.Suppliestage] = () => new SuppliestageGameMode(),
        [GameModeTypes.ZombieStage] = () => new ZombieStageGameMode(),
        [GameModeTypes.HeroStage] = () => new HeroStageGameMode(),
        [GameModeTypes.LeagueStage] = () => new LeagueGameMode(),
    };

    private static GameModeBase Campaign() => new MainGameMode();

    // ---- An upgrade that is held down

    /// <summary>Keeps the tips of a changed power back while an upgrade is held, and tells the whole change at its end.</summary>
    public static void HearHolds()
    {
        AnimatedButtonEx.HoldBegan = static () => (OldFight, IsPressed) = (player?.Fight ?? 0, true);
        AnimatedButtonEx.HoldLeft = static () => IsPressed = false;
        AnimatedButtonEx.HoldEnded = static () =>
        {
            IsPressed = false;
            _awaitsLast = PlayerMgr.Ins.CurState > 0;
            if (!_awaitsLast) CalculateFight(true);
        };
    }

    public static void OnAttributeBought()
    {
        bool tellsHold = _awaitsLast && !IsPressed;
        _awaitsLast = false;
        CalculateAllPartnerAttr();
        CalculateFight(tellsHold);
    }

    // ---- Modes

    /// <summary>Leaves the current mode, even when it is the same one, and enters this.</summary>
    public static void EnterGameMode(GameModeTypes type, int level, int levelId)
    {
        if (!gameModeCache.TryGetValue(type, out GameModeBase? mode))
        {
            gameModeCache[type] = mode = Modes[type]();
            mode.Initialize(Vector2.Zero);
        }
        GameMode?.ExitGameMode();
        (mode.Level, mode.LevelId) = (level, levelId);
        mode.EnterGameMode();
        GameMode = mode;
        EventDispatcher.TriggerEvent(EventID.GAMEMODE_CHANGE, type);
    }

    public static void ExitGameMode(GameModeTypes type) => gameModeCache.GetValueOrDefault(type)?.ExitGameMode();

    /// <summary>The player leaves the game.</summary>
    public static void ClearData()
    {
        player?.Deactive();
        GameMode?.Deactive();
        Scene?.Deactive();
        Camera?.Deactive();
        (player, GameMode, Scene, Camera) = (null, null, null, null);
        HasInit = IsPressed = _awaitsLast = false;
    }

    /// <summary>Forgets the modes as well, for the next test.</summary>
    public static void Reset()
    {
        ClearData();
        gameModeCache.Clear();
        Modes[GameModeTypes.MainGame] = Campaign;
        Partners = [];
        VirtualHeros = [];
        OldFight = 0;
    }

    // ---- Places beside the hero

    public static void EquipPartner(int index, int configId)
    {
        PartnerEntity partner = Partners[index];
        if (partner.configId == configId) return;
        if (partner.HasPartner) partner.UnequipPartner();
        partner.EquipPartner(configId);
        OnPartnersChanged();
    }

    public static void UnequipPartner(int index)
    {
        PartnerEntity partner = Partners[index];
        if (partner.HasPartner) partner.UnequipPartner();
        partner.ActivePartner(false);
        OnPartnersChanged();
    }

    private static void OnPartnersChanged()
    {
        player?.heroEntity?.modifierComp?.OnPartnerChanged();
        UnitManager.ResetAllEnemyDead();
    }

    public static void StopAllPartner()
    {
        foreach (PartnerEntity partner in Partners)
        {
            if (!partner.HasPartner) continue;
            partner.attackComp?.StopAttack();
            partner.ResetAnimation();
        }
    }

    public static void ActiveAllPartner(bool active)
    {
        foreach (PartnerEntity partner in Partners)
            if (partner.HasPartner) partner.ActivePartner(active);
    }

    /// <summary>Without a hero there is nothing to compute them from.</summary>
    public static void CalculateAllPartnerAttr()
    {
        if (player?.heroEntity == null) return;
        foreach (PartnerEntity partner in Partners)
            if (partner.HasPartner) partner.ReadStrength();
    }

    public static void EquipVirtualHero(int index, int configId)
    {
        VirtualHeroEntity hero = VirtualHeros[index];
        if (hero.configId == configId) return;
        if (hero.HasHero) hero.UnequipHero();
        hero.EquipHero(configId);
    }

    public static void UnequipVirtualHero(int index)
    {
        if (VirtualHeros[index].HasHero) VirtualHeros[index].UnequipHero();
        VirtualHeros[index].ActiveHero(false);
    }

    public static void ActiveAllVirtualHero(bool active)
    {
        foreach (VirtualHeroEntity hero in VirtualHeros)
            if (hero.HasHero) hero.ActiveHero(active);
    }

    // ---- The hero's attributes for the rest of the client

    public static BigInteger GetPlayerAttr(int attrId, bool withBonus)
    {
        if (player?.heroEntity is not { } hero) return 0;
        return AttributeDescConfigTable.Ins.GetConfigItemById(attrId) is { BigValue: 1 }
            ? hero.GetBigAttrValue(attrId, withBonus) : hero.GetIntAttrValue(attrId, withBonus);
    }

    public static string GetPlayerAttrForDisplay(int attrId) => player?.GetPlayerAttrForDisplay(attrId) ?? "";

    // ---- Power

    /// <summary>Computes the power, stores it and tells a change.</summary>
    /// <param name="isPress">Compares with the power when the button was pressed.</param>
    public static BigInteger CalculateFight(bool isPress)
    {
        if (!HasInit || player?.heroEntity is not { } hero) return 0;
        BigInteger previous = isPress ? OldFight : player.Fight;
        BigInteger fight = PowerOf(hero);
        player.Fight = fight;
        if (fight == previous) return fight;

        if (!previous.IsZero && !IsPressed)
            UIRoot.ShowUI<FlyTipsUIView>(AttrUtil.ConverBigAttrToDisplay(fight, 1, 10),
                AttrUtil.ConverBigAttrToDisplay(BigInteger.Abs(fight - previous), 1, 10), fight > previous);
        EventDispatcher.TriggerEvent(EventID.FIGHT_CHANGE);
        return fight;
    }

    private static BigInteger PowerOf(HeroEntity hero)
    {
        BigInteger attack = hero.GetBigAttrValue(AttrId.Attack, true);
        // More than always critical makes nobody stronger.
        long crit = Math.Min(hero.GetIntAttrValue(AttrId.CritRate, true), One);
        BigInteger hit = attack * (One - crit) / One + attack * crit * hero.GetBigAttrValue(AttrId.CritDmgPercent, true) / One / One;
        BigInteger blow = hit * (((BigInteger)hero.GetIntAttrValue(AttrId.BossDmgPercent, true) * 9500 + 5000000) * hero.GetIntAttrValue(AttrId.BaseDmgPercent, true)) / One / One / One;

        BigInteger rate = hero.GetIntAttrValue(AttrId.AtkSpeed, true)
            * (hero.GetIntAttrValue(AttrId.DoubleHitRate, true) + hero.GetIntAttrValue(AttrId.TripleHitRate, true) + One) * One;
        BigInteger factors = 0;
        foreach (PartnerEntity partner in Partners)
            if (partner.HasPartner) factors += partner.PartnerAtkFactor;
        rate += factors * hero.GetIntAttrValue(AttrId.PartnerAtkSpPercent, true) * hero.GetIntAttrValue(AttrId.PartnerDmgPercent, true);
        rate += hero.GetIntAttrValue(AttrId.SkillDmgPercent, true) * (hero.skillComp?.GetEquipSkills().Count ?? 0) * 100000000L;

        return blow * rate / One / One / One + hero.GetBigAttrValue(AttrId.Hp, true);
    }

    // ---- Damage

    /// <summary>Whether a chance per 10000 comes true; 0 never does and 10000 always.</summary>
    public static bool Succeeds(long rate) => rate >= Chance.Fight.Range(1, One + 1);

    /// <summary>As <see cref="Succeeds"/>, with one case in 10000 more: there even a chance of 0 has one.</summary>
    private static bool SucceedsLuckily(long rate) => rate >= Chance.Fight.Range(0, One);

    /// <summary>The damage of a normal hit. A dodged one still scratches.</summary>
    public static BigInteger AttackBattleMath(Combat attacker, Combat victim, out bool isMiss, out bool isCrit)
    {
        isMiss = isCrit = false;
        BigInteger attack = attacker.GetBigAttrValue(AttrId.Attack, true);
        switch (attacker.unitType, victim.unitType)
        {
            case (UnitTypes.Enemy, UnitTypes.Hero):
                isMiss = SucceedsLuckily(victim.GetIntAttrValue(AttrId.DodgeRate, true));
                return isMiss ? 1 : attack;
            case (UnitTypes.Hero, UnitTypes.Enemy):
                isCrit = Succeeds(attacker.GetIntAttrValue(AttrId.CritRate, true));
                return Strengthen(Part(attack, attacker.GetIntAttrValue(AttrId.BaseDmgPercent, true)), attacker, victim, isCrit);
            case (UnitTypes.Partner, UnitTypes.Enemy):
                isCrit = Succeeds(attacker.GetIntAttrValue(AttrId.CritRate, true));
                return Strengthen(Part(attack, HeroAttr(AttrId.PartnerDmgPercent)), attacker, victim, isCrit);
            default:
                isMiss = true;
                return 0;
        }
    }

    /// <summary>What becomes of the damage that a skill has computed.</summary>
    public static BigInteger SkillBattleMath(Combat attacker, Combat victim, BigInteger damage, out bool isMiss, out bool isCrit)
    {
        isMiss = isCrit = false;
        switch (attacker.unitType, victim.unitType)
        {
            case (UnitTypes.Hero, UnitTypes.Enemy):
                isCrit = Succeeds(attacker.GetIntAttrValue(AttrId.CritRate, true));
                return Part(Strengthen(damage, attacker, victim, isCrit), attacker.GetIntAttrValue(AttrId.SkillDmgPercent, true));
            case (UnitTypes.Partner, UnitTypes.Enemy):
                isCrit = SucceedsLuckily(attacker.GetIntAttrValue(AttrId.CritRate, true));
                return Strengthen(Part(damage, HeroAttr(AttrId.PartnerDmgPercent)), attacker, victim, isCrit);
            case (UnitTypes.Summons, UnitTypes.Enemy) when player?.heroEntity is { } hero:
                isCrit = Succeeds(hero.GetIntAttrValue(AttrId.CritRate, true));
                return Strengthen(Part(damage, hero.GetIntAttrValue(AttrId.SkillDmgPercent, true)), hero, victim, isCrit);
            case (UnitTypes.Enemy, UnitTypes.Hero):
                isMiss = Succeeds(victim.GetIntAttrValue(AttrId.DodgeRate, true));
                return isMiss ? 1 : damage;
            default:
                return damage;
        }
    }

    /// <summary>The bonus of a critical hit, then the one against bosses.</summary>
    private static BigInteger Strengthen(BigInteger damage, Combat source, Combat victim, bool isCrit)
    {
        if (isCrit) damage = damage * source.GetBigAttrValue(AttrId.CritDmgPercent, true) / One;
        return victim.IsBoss ? Part(damage, source.GetIntAttrValue(AttrId.BossDmgPercent, true)) : damage;
    }

    private static BigInteger Part(BigInteger value, long rate) => rate == One ? value : value * rate / One;

    private static long HeroAttr(int id) => player?.heroEntity?.GetIntAttrValue(id, true) ?? 0;
}
