/*
 * Init creates the player, camera and scene, gives the managers their roots in the scene, lets
 * InitHero make the hero with its escorts, and then opens the main views and enters the main game
 * mode. From then on OnFixedUpdate simulates and OnUpdate visualizes what GameRules and the
 * managers hold. The handlers subscribed in AddEvent carry outside changes into that world until
 * RemoveEvent ends them. OnExit takes the world down and resets the data of the modules.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>
/// The game after the login: builds the battle world, drives it, and has the hero's attributes computed anew whenever a
/// feature grants something else.
/// </summary>
public sealed partial class MainStage : BaseStage
{
    /// <summary>
    /// Length of both escort lists. The scene's partnerOffset needs at least as many entries, since
    /// Escort reads indexes 0 to 4.
    /// </summary>
    private const int Places = 5;

    /// <summary>The step of the start-up that the publisher hears of.</summary>
    private const int ReachedBattle = 4;

    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Null until the first statement of Init; Escort depends on it too.
    /// </summary>
    private MainStageBingding _stgb = null!;

    protected override string _resKey => "Scenes/Scenes_Prefab/MainStageGamePlay";
    public override string Name() => "MainStage";

    /// <summary>
    /// Looked up anew on each use and null until InitHero has stored a hero, hence the null checks
    /// of its callers.
    /// </summary>
    private static HeroEntity? Hero => GameRules.player?.heroEntity;

    // ---- Setting up

    protected override void Init()
    {
        _stgb = SceneTree.FindWithTag("StageBingding")!.GetComponent<MainStageBingding>()!;
        GameRules.player = new PlayerEntity();
        GameRules.Camera = new CameraEntity(_stgb.mainCamera) { MovingOffset = 0.6f, StopOffset = 1 };
        GameRules.Scene = new SceneEntity(_stgb.sceneRoot);
        // All three objects are in GameRules before the first of them is initialized.
        GameRules.player.Initialize(Vector2.Zero);
        GameRules.Camera.Initialize(Vector2.Zero);
        GameRules.Scene.Initialize(Vector2.Zero);

        // Each root is assigned before the Initialize of its manager, so that it is already there
        // when that runs.
        UnitManager.heroRoot = _stgb.heroRoot;
        UnitManager.enemyRoot = _stgb.enemyRoot;
        UnitManager.Initialize();
        ProjectileManager.projectileRoot = _stgb.effectRoot;
        ProjectileManager.Initialize();
        ParticleManager.particleRoot = _stgb.effectRoot;
        ParticleManager.Initialize();
        FlyHPManager.flyHPItemRoot = _stgb.numberRoot;
        FlyHPManager.Initialize();
        SkillManager.Ins.Initialize();

        // Needs the partner offsets from _stgb and a UnitManager that is ready to create units, so
        // it cannot move further up.
        InitHero(GameRules.player);
        UIRoot.ShowUI<MainQuestUIView>();
        UIRoot.ShowUI<MainUIView>();
        GameRules.EnterGameMode(GameModeTypes.MainGame, 0, 0);
        SoundMgr.Ins.PlayByAudioId(SoundId.MusicMain);
        PeltoSDKMgr.Ins.EventDeviceNode(ReachedBattle);
    }

    private void InitHero(PlayerEntity player)
    {
        // The hero is stored in the player at once because OnHeroChanged finds it only through
        // Hero; with a local variable alone, the dressing below would be skipped silently.
        HeroEntity hero = player.heroEntity = UnitManager.CreateHero(0);
        hero.SetOwner(player);
        // An old id of 0 marks the first dressing: the handler returns before it restarts the game
        // mode, which Init enters only later.
        OnHeroChanged(0, HeroMgr.Ins.Dresses);

        GameRules.Partners = Escort(hero, UnitManager.CreatePartner);
        GameRules.VirtualHeros = Escort(hero, UnitManager.CreateVirtualHero);
        // Stops at the shorter of the two bounds, and 0 is an empty place. Dresses of 12, 0, 7
        // equip place 0 with 12 and place 2 with 7.
        for (int i = 0; i < Places && i < CompanionMgr.Ins.Dresses.Count; i++)
            if (CompanionMgr.Ins.Dresses[i] != 0) GameRules.EquipPartner(i, CompanionMgr.Ins.Dresses[i]);

        hero.InitBattleComp();
        // Set before the event below, so that its listeners find the flag, the hero and both
        // escort lists ready.
        GameRules.HasInit = true;
        GameRules.CalculateFight(false);
        EventDispatcher.TriggerEvent(EventID.GAME_RULES_INITED);
    }

    /// <summary>
    /// Makes one escort per place; the index given to create also picks the offset and is the
    /// position in the list.
    /// </summary>
    private List<T> Escort<T>(HeroEntity hero, Func<int, T> create) where T : EscortEntity
    {
        var places = new List<T>();
        for (int i = 0; i < Places; i++)
        {
            Vector3 offset = _stgb.partnerOffset[i].LocalPosition;
            T place = create(i);
            place.SetOwner(hero);
            place.Offset = new Vector2(offset.X, offset.Y);
            places.Add(place);
        }
        return places;
    }

    // ---- Driving

    protected override void OnFixedUpdate()
    {
        // Members of GameRules that are not set are skipped. FlyHPManager takes no part here and
        // moves only in OnUpdate.
        GameRules.GameMode?.Simulate();
        GameRules.player?.Simulate();
        UnitManager.Simulate();
        ProjectileManager.Simulate();
        ParticleManager.Simulate();
        SkillManager.Ins.Simulate();
        GameRules.Scene?.Simulate();
        GameRules.Camera?.Simulate();
    }

    protected override void OnUpdate()
    {
        GameRules.GameMode?.Visualize();
        GameRules.player?.Visualize();
        UnitManager.Visualize();
        ProjectileManager.Visualize();
        ParticleManager.Visualize();
        FlyHPManager.Visualize();
        SkillManager.Ins.Visualize();
        GameRules.Scene?.Visualize();
        GameRules.Camera?.Visualize();
        // Comes after the camera's Visualize, so that the numbers follow where the camera is in
        // this frame.
        FlyHPManager.FollowCamera();
    }

    protected override void OnExit()
    {
        // There is no catch: a failing step skips the rest of this block, the finally still runs,
        // and the exception then travels on.
        try
        {
            GameObject.Destroy(sceneRoot);
            // This is the stage's own sceneRoot, not the Transform of that name in _stgb.
            sceneRoot = null;
            GameRules.ClearData();
            UnitManager.Deactive();
            ProjectileManager.Deactive();
            ParticleManager.Deactive();
            SkillManager.Ins.Deactive();
            // One that still loads would appear over the login screen.
            UIRoot.CloseSingleUI<MainQuestUIView>(true);
            UIRoot.CloseSingleUI<MainUIView>(true);
        }
        finally
        {
            // Whatever failed above: the next player must not find this one's data.
            MgrControl.Ins.ResetAllModules();
        }
    }

    // ---- Changes from outside

    protected override void AddEvent()
    {
        _subscriptions.Listen(EventID.HERO_DRESS, OnHeroChanged);
        _subscriptions.Listen(EventID.COMPANION__EQUIP_PUTON, OnCompanionEquipPuton);
        _subscriptions.Listen(EventID.COMPANION__EQUIP_TAKEOFF, OnCompanionEquipTakeoff);
        _subscriptions.Listen(EventID.COMPANION__EQUIP_ATTR, OnCompanionEquipAttr);
        // The power counts the worn skills.
        _subscriptions.Listen(EventID.SKILL_EQUIP_CHANGE, (int _, int _) => { GameRules.CalculateFight(false); });
        HearGrants();
    }

    protected override void RemoveEvent() => _subscriptions.End();

    private static void OnHeroChanged(int oldHeroId, int newHeroId)
    {
        // An id of 0, or one without a config row, leaves the hero's looks alone, but the restart
        // below still depends on the old id only.
        if (newHeroId != 0 && HeroListConfigTable.Ins.GetConfigItemById(newHeroId) is { } row) Hero?.Dress(row);
        if (oldHeroId == 0) return;
        // Leaving and entering again restarts the main game mode for the new hero; a change from 3
        // to 5 dresses 5 first and then restarts.
        GameRules.ExitGameMode(GameModeTypes.MainGame);
        GameRules.EnterGameMode(GameModeTypes.MainGame, 0, 0);
    }

    private static void OnCompanionEquipPuton(int index, int newId, int oldId)
    {
        if (newId == 0)
        {
            GameRules.UnequipPartner(index);
        }
        else
        {
            // The place is filled first, so that ActivePartner acts on the new companion.
            GameRules.EquipPartner(index, newId);
            GameRules.Partners[index].ActivePartner(true);
        }
        GameRules.CalculateFight(false);
    }

    private static void OnCompanionEquipTakeoff(int index, int companionId)
    {
        // Has the same effect as putting on id 0 at this place.
        GameRules.UnequipPartner(index);
        GameRules.CalculateFight(false);
    }

    private static void OnCompanionEquipAttr(int companionId, int newLevel)
    {
        foreach (PartnerEntity partner in GameRules.Partners)
            if (partner.HasPartner && partner.configId == companionId) partner.ReadStrength();
        // Runs even if no place holds this companion.
        GameRules.CalculateFight(false);
    }
}
