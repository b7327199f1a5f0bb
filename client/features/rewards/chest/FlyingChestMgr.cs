using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Decides when which chest flies past, and runs the bonus that one of them brings. The server says which are left.</summary>
public sealed class FlyingChestMgr : BaseMgr<FlyingChestMgr>
{
    private readonly List<int> _chestIdList = [];
    private double _lastChestTime;
    private bool _enterGame;

    /// <summary>A chest is under way, or its tip is open.</summary>
    private bool _isDuration;

    /// <summary>When the bonus ends; 0 without one. It ends with the player's visit, too.</summary>
    private double attrTimer;

    /// <summary>Seconds from the end of one chest to the next, and that a chest stays.</summary>
    public int ChestInterval { get; private set; }
    public int ChestDuration { get; private set; }

    /// <summary>What caught chests grant, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    private bool IsChestDue => _enterGame && !_isDuration && _chestIdList.Count > 0
        && GameRules.GameMode is null or { GameModeType: GameModeTypes.MainGame }
        && TimeUtil.ServerTime - _lastChestTime >= ChestInterval;

    private static bool IsChestInSight =>
        UIRoot.GetSingleUI<FlyingChestUIView>() != null || UIRoot.GetSingleUI<FlyingChestTipsUIView>() != null;

    public override void InitData()
    {
        ChestInterval = InitConfigTable.Ins.GetIntValue(ConstantId.FlyingChestInterval);
        ChestDuration = InitConfigTable.Ins.GetIntValue(ConstantId.FlyingChestDuration);
    }

    public override void AddEvent()
    {
        Handle(Game.ChestPushFlyingChests, InitFlyingChest);
        Handle(Game.ChestCatchFlyingChests, CatchFlyingChest);
        Listen(EventID.ROLE_ENTER_GAME, OnEnterSingleGame);
    }

    public override void ResetData()
    {
        _enterGame = _isDuration = false;
        _lastChestTime = attrTimer = 0;
        _chestIdList.Clear();
        Attrs.Clear();
    }

    public override void Update()
    {
        if (attrTimer > 0 && TimeUtil.ServerTime >= attrTimer) EndBonus();
        // The guide clears the screen of all windows; a chest that went with them would hold up every later one.
        if (_isDuration && !IsChestInSight) CatchOrFlyAway();
        if (IsChestDue) StartChest();
    }

    public List<int> UnlockIdList() =>
        _chestIdList.FindAll(id => FlyingChestConfigTable.ModuleOf(id) is not { } module || ModuleLockMgr.Ins.IsOpen(module));

    /// <summary>The chest has ended, and the wait for the next begins.</summary>
    public void CatchOrFlyAway()
    {
        _isDuration = false;
        _lastChestTime = TimeUtil.ServerTime;
    }

    /// <summary>Takes the place of a bonus that is still running.</summary>
    public void AddAttrReward(int attrId, long attrValue, double duration)
    {
        Attrs[attrId] = attrValue;
        attrTimer = TimeUtil.ServerTime + duration;
        EventDispatcher.TriggerEvent(EventID.FLYING_ATTR_CHANGE);
    }

    public void ReqCatch(int id, int adId, int topStageId) => NetUtil.Send(Game.ChestCatchFlyingChests,
        new C2SCatchFlyingChest { FlyingChestId = id, AdId = adId, CurrentTopStage = topStageId });

    private void OnEnterSingleGame()
    {
        _enterGame = true;
        _lastChestTime = TimeUtil.ServerTime;
    }

    private void StartChest()
    {
        _isDuration = true;
        List<int> candidates = UnlockIdList();
        if (candidates.Count == 0) CatchOrFlyAway();
        else UIRoot.ShowUI<FlyingChestUIView>(candidates[Chance.Looks.Range(0, candidates.Count)]);
    }

    private void EndBonus()
    {
        attrTimer = 0;
        Attrs.Clear();
        EventDispatcher.TriggerEvent(EventID.FLYING_ATTR_CHANGE);
    }

    private void InitFlyingChest(ByteBuf buffer)
    {
        _chestIdList.Clear();
        _chestIdList.AddRange(NetUtil.Deserialize<S2CFlyingChests>(buffer).FlyingChestIds);
    }

    private void CatchFlyingChest(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CCatchFlyingChest>(buffer);
        if (!reply.Success) return;
        _chestIdList.Remove(reply.CatchChestId);
        RewardMgr.Ins.ShowReceived(reply.ShowItems);

        FlyingChestConfig? chest = FlyingChestConfigTable.Ins.GetConfigItemById(reply.CatchChestId);
        if (chest?.ChestType != FlyingChestConfigTable.CoolDownType) return;
        AddAttrReward(AttrId.SkillCdPercent, chest.para0, chest.para1 * TimeSpan.SecondsPerMinute);
        // It has no popup: nothing else would say that the advert has paid.
        Asking.Tell($"{chest.Text}，持续{chest.para1}分钟");
    }
}
