namespace Kestrune.GamePlay;

/// <summary>A unit's skills: active ones, cast by hand or by the AI, and passive ones, which are cast once when they come.</summary>
public sealed class SkillComponent(Combat unit)
{
    private readonly List<SkillEntity> _equipSkills = [];
    private readonly List<SkillEntity> _passiveSkills = [];
    private bool _isAuto;

    public IReadOnlyList<SkillEntity> GetEquipSkills() => _equipSkills;
    public SkillEntity? GetEquipSkillById(int id) => _equipSkills.Find(skill => skill.Id == id);
    public bool ContainsSkill(int id) => GetEquipSkillById(id) != null;
    public void SetAuto(bool isAuto) => _isAuto = isAuto;
    public bool IsAuto() => _isAuto;

    /// <summary>A new skill begins by cooling down.</summary>
    public void AddSkill(int skillId, int level)
    {
        if (SkillEntity.Create(skillId, level, unit) is not { } skill) return;
        _equipSkills.Add(skill);
        LogUtil.Debug($"<color=lime>技能[{skillId}]添加成功</color>");
    }

    public void AddPassiveSkill(int skillId, int level)
    {
        if (SkillEntity.Create(skillId, level, unit) is not { } skill) return;
        _passiveSkills.Add(skill);
        LogUtil.Debug($"<color=lime>被动技能[{skillId}]添加成功</color>");
        skill.DeploySkill();
    }

    public void RemoveSkill(int skillId)
    {
        if (GetEquipSkillById(skillId) is not { } skill) return;
        _equipSkills.Remove(skill);
        LogUtil.Debug($"<color=lime>主动技能: [{skillId}]->移除</color>");
    }

    public void RemovePassiveSkill(int skillId)
    {
        int at = _passiveSkills.FindIndex(skill => skill.Id == skillId);
        if (at >= 0) _passiveSkills.RemoveAt(at);
        LogUtil.Debug($"<color=lime>被动技能: [{skillId}]->移除</color>");
    }

    public void SkillUpgrade(int id, int level) =>
        (GetEquipSkillById(id) ?? _passiveSkills.Find(skill => skill.Id == id))?.SetLevel(level);

    /// <summary>Casts a skill if it is ready.</summary>
    public void DeploySkill(int id)
    {
        if (FindToCast(id) is { } skill) DeploySkill(skill);
    }

    public void DeploySkill(SkillEntity? skill)
    {
        if (skill is null or { State: SkillState.Ready }) ForceDeploySkill(skill);
    }

    /// <summary>Casts a skill whether it is ready or not.</summary>
    public void ForceDeploySkill(SkillEntity? skill)
    {
        if (skill == null)
        {
            LogUtil.Error("SkillCom：无法释放null技能！");
            return;
        }
        skill.Necklace_Damage = skill.Id == NecklaceMgr.Ins.GetEquipSkill() ? NecklaceMgr.Ins.GetEquipSkillDamage() : 0;
        Cast(skill);
    }

    /// <summary>As above, with the necklace's bonus of the cast before.</summary>
    public void ForceDeploySkill(int id)
    {
        if (FindToCast(id) is { } skill) Cast(skill);
    }

    private SkillEntity? FindToCast(int id)
    {
        SkillEntity? skill = GetEquipSkillById(id);
        if (skill == null) LogUtil.Error($"SkillCom：当前装配技能中不存在id为[{id}]的技能！");
        return skill;
    }

    private void Cast(SkillEntity skill)
    {
        // Buffs that wait for a cast change this one already.
        unit.modifierComp?.OnSkillDeploy(skill.Id);
        skill.DeploySkill();
    }

    public void Simulate(float timeScale)
    {
        for (int i = 0; i < _equipSkills.Count; i++) _equipSkills[i].Simulate(timeScale);
    }

    /// <summary>Makes all active skills ready for a new fight.</summary>
    public void OnReset()
    {
        foreach (SkillEntity skill in _equipSkills) skill.OnReset();
    }

    public void Deactive()
    {
        _equipSkills.Clear();
        _passiveSkills.Clear();
    }
}
