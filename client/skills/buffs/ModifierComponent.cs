namespace Kestrune.Skill;

/// <summary>The buffs of the hero or of a companion. It hears of everything that may set one off.</summary>
public sealed class ModifierComponent
{
    private readonly List<ModifierEntity> _modifiers = [];

    /// <summary>
    /// The buffs that each running visit began with, one visit after the other: a buff may cast a skill that adds a buff.
    /// </summary>
    private readonly List<ModifierEntity> _visited = [];

    public Combat? Owner { get; private set; }
    public IReadOnlyList<ModifierEntity> Modifiers => _modifiers;

    public void Initialize(Combat owner)
    {
        Owner = owner;
        EventDispatcher.AddEventListener<int>(EventID.BATTLE_ENTER_BATTLE, OnBattleStart);
    }

    public void Deactive()
    {
        EventDispatcher.RemoveEventListener<int>(EventID.BATTLE_ENTER_BATTLE, OnBattleStart);
        OnReset(removeAll: true);
        Owner = null;
    }

    // ---- Coming and going

    public bool ContainsModifier(int modifierId) => _modifiers.Exists(buff => buff.Data.ID == modifierId);
    public List<ModifierEntity> GetModifiersBySkillId(int skillId) => _modifiers.FindAll(buff => buff.Creator.Id == skillId);

    /// <summary>Adds a buff of this skill, if the skill describes it.</summary>
    public void AddModifier(int modifierId, SkillEntity creator)
    {
        var buff = new ModifierEntity();
        if (Owner != null && buff.Initialize(modifierId, creator, Owner)) AddModifier(buff);
    }

    /// <summary>A unit carries one buff of an id, whichever skill it comes from.</summary>
    public void AddModifier(ModifierEntity buff)
    {
        if (ContainsModifier(buff.Data.ID))
        {
            LogUtil.Debug($"正在尝试添加重复的Modifier_[{buff.Data.ID}],请检查技能[{buff.Creator.Id}]的逻辑");
            return;
        }
        _modifiers.Add(buff);
        buff.OnModiferAdding();
    }

    public void RemoveSkill(int skillId) => GetModifiersBySkillId(skillId).ForEach(Remove);

    /// <param name="removeAll">Also those without an end.</param>
    public void OnReset(bool removeAll) => _modifiers.FindAll(buff => removeAll || buff.CanRemoved).ForEach(Remove);

    private void Remove(ModifierEntity buff)
    {
        if (_modifiers.Remove(buff)) buff.OnModifierRemoved();
    }

    // ---- What they hear

    public void Simulate(float timeScale) => Visit((Component: this, TimeScale: timeScale), static (buff, step) =>
    {
        buff.Simulate(step.TimeScale);
        if (buff.CanRemoved && buff.ModifierTimer <= 0) step.Component.Remove(buff);
    });

    public void SkillUpgrade(int skillId) => Visit(skillId, static (buff, id) => buff.OnSkillUpgrade(id));
    public void OnPartnerChanged() => Tell(ModifierEventType.OnPartnerChanged);
    public void OnOwnerHit() => Tell(ModifierEventType.OnOwnerHit);
    public void OnBeHurt() => Tell(ModifierEventType.OnBeHurt);
    public void OnSkillDeploy(int skillId) => Tell(ModifierEventType.OnSkillDeploy, skillId);
    public void OnBattleStart(int battleType) => Tell(ModifierEventType.OnBattleStart, battleType);

    private void Tell(ModifierEventType type, int message = 0) =>
        Visit((Type: type, Message: message), static (buff, news) => buff.TriggerEvent(news.Type, news.Message));

    /// <summary>Visits the buffs that are there now and have not left when their turn comes. Allocates nothing.</summary>
    private void Visit<T>(T state, Action<ModifierEntity, T> visit)
    {
        int first = _visited.Count, count = _modifiers.Count;
        if (count == 0) return;
        _visited.AddRange(_modifiers);
        try
        {
            for (int i = first; i < first + count; i++)
                if (!_visited[i].HasLeft) visit(_visited[i], state);
        }
        finally
        {
            _visited.RemoveRange(first, count);
        }
    }
}
