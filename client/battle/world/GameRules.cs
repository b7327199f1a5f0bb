using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// The one battle world: who takes part and which mode is played. The formulas of power and damage, on which the balance rests,
/// stand in the files beside this one; in them the order of multiplying and dividing counts, since every division cuts off.
/// </summary>
public static partial class GameRules
{
    /// <summary>100 %.</summary>
    private const int One = PerTenThousand.One;

    /// <summary>A mode is made when it is first entered, and kept from login to login.</summary>
    private static readonly Dictionary<GameModeTypes, GameModeBase> gameModeCache = [];

    public static PlayerEntity? player;
    public static CameraEntity? Camera;
    public static SceneEntity? Scene;

    /// <summary>Five places each; an empty one holds a unit, too.</summary>
    public static List<PartnerEntity> Partners = [];
    public static List<VirtualHeroEntity> VirtualHeros = [];

    /// <summary>The hero and all places stand; only then is there a power.</summary>
    public static bool HasInit;

    public static GameModeBase? GameMode { get; private set; }

    /// <summary>Makers of the modes. A practice fight takes the place of the campaign.</summary>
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
    private static HeroEntity? Hero => player?.heroEntity;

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
        _toldAt = double.NegativeInfinity;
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
        BattleSound.Reset();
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
        Hero?.modifierComp?.OnPartnerChanged();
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
        if (Hero == null) return;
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

    // ---- Attributes

    public static BigInteger GetPlayerAttr(int attrId, bool withBonus)
    {
        if (Hero is not { } hero) return 0;
        bool isBig = AttributeDescConfigTable.Ins.GetConfigItemById(attrId) is { BigValue: 1 };
        return isBig ? hero.GetBigAttrValue(attrId, withBonus) : hero.GetIntAttrValue(attrId, withBonus);
    }

    public static string GetPlayerAttrForDisplay(int attrId) => player?.GetPlayerAttrForDisplay(attrId) ?? "";

    /// <summary>An attribute that is counted per 10000, with what buffs add.</summary>
    private static long Rate(Combat? unit, int attrId) => unit?.GetIntAttrValue(attrId, true) ?? 0;
}
