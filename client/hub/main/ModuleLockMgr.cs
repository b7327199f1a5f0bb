namespace Kestrune.Client;

/// <summary>
/// The gate that every feature asks whether it is open. A lock is judged when it is first asked for, and again only when
/// somebody reports progress of the kind it waits for. Once open it stays so until the player leaves.
/// </summary>
public sealed class ModuleLockMgr : BaseMgr<ModuleLockMgr>, IStanding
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

    /// <summary>What opens a module, in the words that its lock shows.</summary>
    public string TipOf(int moduleId) => Find(moduleId).Tips;

    public bool IsOpen(int moduleId)
    {
        GetModuleLock(moduleId, out bool unLock, out _);
        return unLock;
    }

    /// <summary>The locks of all modules.</summary>
    public IReadOnlyDictionary<int, ModuleLock> GetModuleLockDic()
    {
        foreach (int module in ModuleConfigTable.Ins.AllModules) Find(module);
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
            Gate = row == null ? null : new ModuleGate(row.Condition),
        };
        _asked.Add(id);
        Judge(it);
        _asked.Remove(id);
        moduleLockDic.Add(id, it);
        return it;
    }

    private void Judge(ModuleLock it) => it.UnLock = it.Gate?.IsMet(this) ?? false;

    bool IStanding.IsOpen(int module) => !_asked.Contains(module) && IsOpen(module);

    bool IStanding.HasFinishedGuide(int group) => GuideMgr.Ins.IsCompleteGuide(group);

    int? IStanding.Reached(ConditionTypes type) => type switch
    {
        ConditionTypes.HeroLevel => HeroMgr.Ins.GetHeroMaxLevel(),
        ConditionTypes.PassStage => MainStageMgr.Ins.TopStageId,
        ConditionTypes.EnterStage => MainStageMgr.Ins.FirstEnterId,
        ConditionTypes.FinishQuest when QuestMgr.Ins.mainQuest is { } quest =>
            quest.State == QuestState.Claimable ? quest.Id : quest.Id - 1,
        ConditionTypes.HasQuest when QuestMgr.Ins.mainQuest is { } quest => quest.State > 0 ? quest.Id : quest.Id - 1,
        ConditionTypes.ChallengeHero => Dungeon(DungeonConfigTable.Hero)?.EnteredLastNLStage,
        ConditionTypes.ZombieHero => Dungeon(DungeonConfigTable.Zombie)?.EverChallengedBoss,
        ConditionTypes.MinePit => MinePitMgr.Ins.Deep,
        _ => DungeonConfigTable.Ins.Rows.FirstOrDefault(row => row.PassCondition == (int)type && type > 0) is { } passed
            ? Dungeon(passed.TypeId)?.CurrentPassedStage : null,
    };

    /// <summary>None before the list of dungeons has come; nothing that waits for it is met by then.</summary>
    private static Protocol.DungeonDetail? Dungeon(int id) => DungeonMgr.Ins.DungeonDic.GetValueOrDefault(id);

    // ---- Progress

    private void OnCheckModuleUnlock(int type)
    {
        // Listeners may ask for more modules on the way; those are judged as they are made.
        foreach (ModuleLock it in moduleLockDic.Values.ToArray())
        {
            if (it.UnLock || (int?)it.Gate?.Types[0] != type) continue;
            Judge(it);
            if (!it.UnLock) continue;
            EventDispatcher.TriggerEvent(EventID.MODULE_UNLOCK, it.Id);
            if (OpensNextSlot(it.Id)) OpenNextSlot(it.Id + 1);
        }
    }

    /// <summary>Places for skills and companions, the last of each excepted.</summary>
    private static bool OpensNextSlot(int id) => id
        is >= ModuleId.FirstSkillSlot and < ModuleId.LastSkillSlot
        or >= ModuleId.FirstCompanionSlot and < ModuleId.LastCompanionSlot;

    /// <summary>A place waits for the one before it; what else it waits for may have been met long ago.</summary>
    private void OpenNextSlot(int id)
    {
        ModuleLock next = Find(id);
        if (next.UnLock || next.Gate?.After == null) return;
        Judge(next);
        if (next.UnLock) EventDispatcher.TriggerEvent(EventID.MODULE_UNLOCK, next.Id);
    }
}
