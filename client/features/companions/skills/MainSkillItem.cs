/*
 * Shows one place of the skill bar and answers its clicks. Initialize sets index, lock and skill;
 * SetSkillData can swap the skill later, and SkillStateInfo brings state and remaining time.
 * SetStateCache switches the looks and remembers the state, so these change only with the state or
 * skill, while the fill follows each report.
 */
namespace Kestrune.Client;

/// <summary>A button of the skill bar: locked, empty, or a skill that is ready, at work or cooling down.</summary>
public sealed class MainSkillItem : UIParts
{
    /// <summary>
    /// Stands for a place without a skill; SetSkillData turns ids of 0 or less into it.
    /// </summary>
    public const int NoSkill = -1;

    public Image skillDeploy = null!, coolingTime = null!, deployDuration = null!, lockImg = null!, addSkill = null!;
    public IconImage icon = null!;

    private SkillState _curState;
    private Tween? _bounce;

    public bool IsLock { get; private set; }
    public int Index { get; private set; }
    public int ID { get; private set; } = NoSkill;
    public FlagButton Btn => GetComponent<FlagButton>()!;

    public void Initialize(int id, int index, bool isLock)
    {
        Index = index;
        // The lock comes first because SetSkillData reads IsLock for both the id and the gray
        // look.
        SetLockState(isLock);
        SetSkillData(id);
    }

    private void SetLockState(bool isLock)
    {
        IsLock = isLock;
        lockImg.GameObject.SetActive(isLock);
    }

    public void SetSkillData(int id)
    {
        // A locked place drops the id it is given, so after unlocking the skill has to be passed
        // in again.
        ID = IsLock || id <= 0 ? NoSkill : id;
        addSkill.GameObject.SetActive(!IsLock && ID == NoSkill);
        icon.GameObject.SetActive(ID != NoSkill);
        if (ID != NoSkill) icon.SetIconKey(ItemConfigTable.Ins.GetItemIcon(ID));
        // A new skill starts as Ready, whatever the previous one was doing, until SkillStateInfo
        // reports otherwise.
        SetStateCache(SkillState.Ready);
    }

    /// <summary>Even a cooling skill is asked for: the hero knows best whether he can.</summary>
    public void BtnEvent()
    {
        if (IsLock) Asking.Tell(SkillMgr.Ins.GetSlotLockTips(Index));
        else if (ID != NoSkill) EventDispatcher.TriggerEvent(EventID.SKILL_ONCLICK_DEPLOY, ID);
        else if (GameRules.GameMode?.GameModeType == GameModeTypes.MainGame) SkillMgr.Ins.OpenSkillView();
    }

    public void SkillStateInfo(int skillId, SkillState state, float remaining, float total)
    {
        if (skillId != ID) return;
        if (state != _curState)
        {
            SetStateCache(state);
            // Bounces only on a change back to Ready. The first time creates the tween, later ones
            // replay it.
            if (state == SkillState.Ready) _bounce = _bounce?.Replay() ?? PopupMotion.Bounce(icon.Transform);
        }
        // The share of time left: 3 s of 12 s fills 0.25, and more than the total is capped at 1.
        // A total of 0 gives 0 instead of a division. Both images get the value, since
        // SetStateCache shows at most one of them.
        coolingTime.FillAmount = deployDuration.FillAmount = total > 0 ? Math.Min(remaining / total, 1) : 0;
    }

    private void SetStateCache(SkillState state)
    {
        _curState = state;
        GetComponent<Image>()!.SetGrey(IsLock || state == SkillState.Cooling);
        skillDeploy.GameObject.SetActive(state == SkillState.Releasing);
        deployDuration.GameObject.SetActive(state == SkillState.Releasing);
        coolingTime.GameObject.SetActive(state == SkillState.Cooling);
    }
}
