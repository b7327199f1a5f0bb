namespace Kestrune.Client;

/// <summary>
/// The gate that every feature asks whether it is open. A lock is judged when it is first asked for, and again only when
/// somebody reports progress of the kind it waits for. Once open it stays so until the player leaves.
/// </summary>
public sealed class ModuleLockMgr : BaseMgr<ModuleLockMgr>
{
    private OrderedDictionary<int, ModuleLock> moduleLockDic = null!;

    /// <summary>Modules that are being judged for the first time. One that waits for itself, over others perhaps, is locked.</summary>
    private readonly HashSet<int> _asked = [];

    public override void InitData() => moduleLockDic = [];

    public override void AddEvent() => Listen(EventID.MODULE_CHECK_UNLOCK, OnCheckModuleUnlock);
    public override void ResetData() => moduleLockDic.Clear();

    /// <summary>Answers with the text that a locked module shows.</summary>
    public string GetModuleLock(int moduleId, out bool unLock, out bool isShow)
    {
        ModuleLock it = Find(moduleId);
        unLock = it.UnLock || DebugGMUIView.UnlockALLModule;
        isShow = it.IsShow;
        return it.Tips;
    }

    public bool IsOpen(int moduleId)
    {
        GetModuleLock(moduleId, out bool unLock, out _);
        return unLock;
    }

    /// <summary>The locks of all modules.</summary>
    public IReadOnlyDictionary<int, ModuleLock> GetModuleLockDic()
    {
        foreach (ModuleConfig module in ModuleConfigTable.Ins.Rows) Find(module.TypeId);
        return moduleLockDic;
    }

    /// <summary>Tells everybody that everything is open, without opening it.</summary>
    public void DebugUnlockAllModule()
    {
        foreach (int id in moduleLockDic.Keys.ToArray()) EventDispatcher.TriggerEvent(EventID.MODULE_UNLOCK, id);
    }

    // ---- Judging

    private ModuleLock Find(int id)
    {
        if (moduleLockDic.TryGetValue(id, out ModuleLock? known)) return known;

        ModuleConfig? row = ModuleConfigTable.Ins.GetConfigItemById(id);
        var it = new ModuleLock
        {
            Id = id,
            Name = row?.ModuleName ?? "",
            Guide = row?.Guide ?? 0,
            Tips = row?.UnlockDesc ?? "",
            IsShow = row?.IsShow == 1,
        };
        _asked.Add(id);
        if (row != null) ReadConditions(it, row.Condition);
        _asked.Remove(id);
        moduleLockDic.Add(id, it);
        return it;
    }

    private void ReadConditions(ModuleLock it, string text)
    {
        if (text == "0")
        {
            it.ConditionType.Add(ConditionTypes.None);
            it.ConditionValue.Add(0);
            it.UnLock = true;
            return;
        }
        foreach (string condition in text.Split('|'))
        {
            string[] pair = condition.Split(':');
            it.ConditionType.Add((ConditionTypes)MathUtil.ParseInt(pair[0]));
            it.ConditionValue.Add(MathUtil.ParseInt(pair[1]));
        }
        Judge(it);
    }

    private void Judge(ModuleLock it)
    {
        if (IsMet(it.ConditionType[0], it.ConditionValue[0]) is not { } met) return;
        it.UnLock = met && (!WaitsForModule(it) || !_asked.Contains(it.ConditionValue[1]) && IsOpen(it.ConditionValue[1]));
    }

    private static bool WaitsForModule(ModuleLock it) => it.ConditionType.Count > 1 && it.ConditionType[1] == ConditionTypes.Module;

    /// <summary>None for a condition without a rule.</summary>
    private static bool? IsMet(ConditionTypes type, int value) => type switch
    {
        ConditionTypes.None => true,
        ConditionTypes.HeroLevel => HeroMgr.Ins.GetHeroMaxLevel() >= value,
        ConditionTypes.PassStage => MainStageMgr.Ins.TopStageId >= value,
        ConditionTypes.EnterStage => MainStageMgr.Ins.FirstEnterId >= value,
        ConditionTypes.FinishQuest => QuestMgr.Ins.mainQuest is { } quest && (quest.Id > value || quest.Id == value && quest.State == 2),
        ConditionTypes.HasQuest => QuestMgr.Ins.mainQuest is { } quest && (quest.Id > value || quest.Id == value && quest.State > 0),
        ConditionTypes.PassBoss => Dungeon(DungeonConfigTable.Boss)?.CurrentPassedStage >= value,
        ConditionTypes.PassMoney => Dungeon(DungeonConfigTable.Money)?.CurrentPassedStage >= value,
        ConditionTypes.PassSuppliestage => Dungeon(DungeonConfigTable.Supplies)?.CurrentPassedStage >= value,
        ConditionTypes.PassHerostage => Dungeon(DungeonConfigTable.Hero)?.CurrentPassedStage >= value,
        ConditionTypes.ChallengeHero => Dungeon(DungeonConfigTable.Hero)?.EnteredLastNLStage >= value,
        ConditionTypes.ZombieHero => Dungeon(DungeonConfigTable.Zombie)?.EverChallengedBoss > 0,
        ConditionTypes.MinePit => MinePitMgr.Ins.Deep >= value,
        ConditionTypes.FinishGuide => GuideMgr.Ins.IsCompleteGuide(value),
        _ => null,
    };

    /// <summary>None before the list of dungeons has come; nothing that waits for it is met by then.</summary>
    private static Protocol.DungeonDetail? Dungeon(int id) => DungeonMgr.Ins.DungeonDic.GetValueOrDefault(id);

    // ---- Progress

    private void OnCheckModuleUnlock(int type)
    {
        // Listeners may ask for more modules on the way; those are judged as they are made.
        foreach (ModuleLock it in moduleLockDic.Values.ToArray())
        {
            if (it.UnLock || it.ConditionType.Count == 0 || (int)it.ConditionType[0] != type) continue;
            Judge(it);
            if (!it.UnLock) continue;
            EventDispatcher.TriggerEvent(EventID.MODULE_UNLOCK, it.Id);
            if (OpensNextSlot(it.Id)) OpenNextSlot(it.Id + 1);
        }
    }

    /// <summary>Places for skills and companions, the last of each excepted.</summary>
    private static bool OpensNextSlot(int id) => id is >= 25 and <= 29 or >= 33 and <= 36;

    /// <summary>A place waits for the one before it; what else it waits for may have been met long ago.</summary>
    private void OpenNextSlot(int id)
    {
        ModuleLock next = Find(id);
        if (next.UnLock || !WaitsForModule(next)) return;
        Judge(next);
        if (next.UnLock) EventDispatcher.TriggerEvent(EventID.MODULE_UNLOCK, next.Id);
    }
}
