using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The five traits, their locks, and the synergies of those that are alike.</summary>
public sealed class TraitsMgr : BaseMgr<TraitsMgr>
{
    /// <summary>Traits above it are not rolled away without asking.</summary>
    private const int HighestCommonGrade = 5;

    private readonly BusyFlag _busy = new();
    private readonly bool[] _locks = new bool[TraitsConfigTable.Holes];
    private PackedSkill TypeSkillId;

    /// <summary>By hole; none before the first roll.</summary>
    public List<TraitHoleOne> Items { get; private set; } = [];

    /// <summary>By hole. They are kept on the device alone.</summary>
    public IReadOnlyList<bool> LockStates => _locks;

    /// <summary>What traits grant, by attribute id.</summary>
    public DictionaryEx<int, long> TraitAttrs { get; } = new(0);

    /// <summary>What traits that go together grant, by attribute id.</summary>
    public DictionaryEx<int, long> SynergyAttrs { get; } = new(0);

    /// <summary>1 while a roll is asked for.</summary>
    public int CurState => _busy.State;

    /// <summary>The levels of synergy that are reached.</summary>
    public IEnumerable<SynergyConfig> Synergies => SynergyConfigTable.Ins.ReachedBy(Items.Select(hole => hole.Type));

    private IEnumerable<int> LockFlags => _locks.Select(isLocked => isLocked ? 1 : 0);

    private static string LockKey => PlayerMgr.Ins.KeyOf("traits");

    /// <summary>Under which earlier versions kept them.</summary>
    private static string OldLockKey => $"traits-{PlayerMgr.Ins.AccountInfo?.PlayerId}";

    public override void AddEvent()
    {
        Handle(Game.TraitHolesList, AckTraitHolesList);
        Handle(Game.TraitRefresh, AckTraitRefresh);
    }

    public override void ResetData()
    {
        Store([], null, null);
        Array.Clear(_locks);
    }

    // ---- Questions

    public int GetSynergyCount(int type) => Items.Count(hole => hole.Type == type);
    public int GetCost() => InitConfigTable.Ins.GetTraitCost(LockFlags.Sum());
    public bool CanPay() => ItemMgr.Ins.GetCount(InitConfigTable.Ins.GetTraitResId()) >= GetCost();
    public bool IsAllLock() => !_locks.Contains(false);

    /// <summary>The trait in a hole, none while it is empty.</summary>
    public TraitsConfig? GetTrait(int hole) => hole < Items.Count ? TraitsConfigTable.Ins.Find(Items[hole].TraitId) : null;

    /// <summary>Whether the next roll would take away a rare trait.</summary>
    public bool HasUnlockSLevel() =>
        _locks.Index().Any(hole => !hole.Item && GetTrait(hole.Index)?.GradeId > HighestCommonGrade);

    /// <summary>The skills of traits that go together.</summary>
    public List<SkillItem> GetEquipSkills() => PackedSkill.ToItems([TypeSkillId]);

    // ---- Acts

    public void ToggleLock(int hole)
    {
        _locks[hole] = !_locks[hole];
        PlayerPrefs.SetString(LockKey, string.Join(',', LockFlags));
    }

    public void ReqRefresh()
    {
        _busy.State = 1;
        NetUtil.Send(Game.TraitRefresh, new C2SRefreshTraits { LockHoles = { LockFlags } });
    }

    // ---- Replies

    private void AckTraitHolesList(ByteBuf buffer)
    {
        var list = NetUtil.Deserialize<S2CTraitHoleInfo>(buffer);
        Store(list.TraitHoles, list.Attrs, list.SynergyAttrs);

        string stored = PlayerPrefs.GetString(LockKey, PlayerPrefs.GetString(OldLockKey));
        if (stored.Length == 0) return;
        foreach ((int hole, string flag) in stored.Split(',').Take(_locks.Length).Index())
            _locks[hole] = int.TryParse(flag, out int number) && number > 0;
    }

    private void AckTraitRefresh(ByteBuf buffer)
    {
        _busy.State = 0;
        var reply = NetUtil.Deserialize<S2CRefreshTraits>(buffer);
        PackedSkill skill = TypeSkillId;
        Store(reply.TraitHoles, reply.Attrs, reply.SynergyAttrs);

        EventDispatcher.TriggerEvent(EventID.TRAITS_CHANGE);
        EventDispatcher.TriggerEvent(EventID.TRAITS_ATTR_CHANGE);
        EventDispatcher.TriggerEvent(EventID.SYNERGY_ATTR_CHANGE);
        skill.AnnounceChangeTo(TypeSkillId);
    }

    private void Store(IEnumerable<TraitHoleOne> holes, AttrSet? attributes, AttrSet? synergies)
    {
        Items = [.. holes];
        TraitAttrs.Refill(attributes);
        SynergyAttrs.Refill(synergies);
        ParseTypeSkill();
    }

    /// <summary>Only one synergy lends its skill: the first that has one.</summary>
    private void ParseTypeSkill() => TypeSkillId = new(Synergies.FirstOrDefault(row => row.SkillId > 0)?.SkillId ?? 0);
}
