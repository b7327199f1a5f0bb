namespace Kestrune.Client;

/// <summary>All managers in the order in which they came: updated each frame, reset when the player leaves.</summary>
public sealed class MgrControl
{
    private readonly List<(AbstractMgr Manager, Action Forget)> _managers = [];

    public static MgrControl Ins { get; } = new();

    /// <summary>Makes the managers that hear the server from the login on. The order is that of updates and resets.</summary>
    public static void InitModule()
    {
        _ = LoginMgr.Ins;
        _ = CommonMgr.Ins;
        _ = GuideMgr.Ins;
        _ = PlayerMgr.Ins;
        _ = ItemMgr.Ins;
        _ = EquipMgr.Ins;
        _ = NecklaceMgr.Ins;
        _ = CompanionMgr.Ins;
        _ = HeroMgr.Ins;
        _ = SkillMgr.Ins;
        _ = SuppliesMgr.Ins;
        _ = TraitsMgr.Ins;
        _ = TalentMgr.Ins;
        _ = QuestMgr.Ins;
        _ = AdMgr.Ins;
        _ = WheelMgr.Ins;
        _ = CollectionMgr.Ins;
        _ = HeroDiaryMgr.Ins;
        _ = MinePitMgr.Ins;
        _ = ResearchMgr.Ins;
        _ = FlyingChestMgr.Ins;
        _ = MainStageMgr.Ins;
        _ = DungeonMgr.Ins;
        _ = TreasureMgr.Ins;
        _ = WeekSignMgr.Ins;
        _ = LeagueMgr.Ins;
        _ = ModuleLockMgr.Ins;
        _ = PassportMgr.Ins;
        _ = ShopMgr.Ins;
        _ = ChargeMgr.Ins;
        _ = BenedictionMgr.Ins;
        _ = SummonMgr.Ins;
        _ = PlaceMgr.Ins;
    }

    public void OnUpdate() => ForEach(static m => m.Update());

    /// <summary>One manager that fails must not leave the previous player's data in those after it.</summary>
    public void ResetAllModules() => ForEach(static m => m.ResetData());

    /// <summary>Forgets all managers, so that the next test makes its own.</summary>
    public void Clear()
    {
        foreach ((_, Action forget) in _managers) forget();
        _managers.Clear();
    }

    internal void Add(AbstractMgr manager, Action forget) => _managers.Add((manager, forget));

    internal void Remove(AbstractMgr manager) => _managers.RemoveAll(m => m.Manager == manager);

    private void ForEach(Action<AbstractMgr> call)
    {
        // By index: a manager may bring another one into being on the way.
        for (int i = 0; i < _managers.Count; i++)
        {
            try { call(_managers[i].Manager); }
            catch (Exception e) { LogUtil.Error(e); }
        }
    }
}
