/*
 * Links the skill buttons and the auto-cast switch to SkillMgr and GameSettingMgr. Init fills the
 * slots and sets the switch, and runs again on each SKILL_INITED while the view listens. ShowView
 * attaches the taps and the event handlers; HideView and destruction end the subscriptions. The
 * lock of slot 0 governs the whole switch, so the start, a tap and an unlock all look at it.
 */
namespace Kestrune.Client;

/// <summary>The battle's skill bar: a button for each slot, and the switch that lets the hero cast by himself.</summary>
public sealed class PlayerSkillView : UIParts
{
    private const float LightSeconds = 0.1f;

    public Image auto_off = null!, auto_on = null!;
    public GameObject[] lights = null!;
    public MainSkillItem[] SkillItems = null!;
    public FlagButton Auto = null!;

    private readonly Subscriptions _subscriptions = new();
    private int _light;

    public void Init()
    {
        for (int index = 0; index < SkillItems.Length; index++) InitSlot(index);
        // SetAuto also stores what it is given, so with slot 0 locked a saved "on" is written back
        // as "off".
        SetAuto(GameSettingMgr.Ins.IsAutoSkill && !SkillMgr.Ins.IsSlotLock(0));
    }

    public void ShowView()
    {
        // Ends the earlier subscriptions, so that showing the view twice in a row does not run
        // each handler twice.
        HideView();
        foreach (MainSkillItem item in SkillItems)
        {
            item.Btn.onClick.SetListener((_, _) => item.BtnEvent());
            _subscriptions.Listen(EventID.SKILL_STATE_UPDATE, item.SkillStateInfo);
        }
        Auto.onClick.SetListener((_, _) => AutoBtnOnClick());
        _subscriptions.Listen(EventID.SKILL_INITED, Init);
        _subscriptions.Listen(EventID.SKILL_EQUIP_CHANGE, EquipSkill);
        _subscriptions.Listen(EventID.SKILL_SLOT_UNLOCK, SlotUnlock);
    }

    public void HideView() => _subscriptions.End();

    protected override void OnDestroy() => HideView();

    protected override void Update()
    {
        if (auto_on.GameObject.ActiveSelf) PlayAutoAnim();
    }

    /// <summary>A light runs round the switch.</summary>
    private void PlayAutoAnim()
    {
        // The cast comes before the remainder: with 8 lights, 12.34 s makes step 123, and 123 % 8
        // lights number 3.
        int light = (int)(Time.UnscaledNow / LightSeconds) % lights.Length;
        if (light == _light) return;
        lights[_light].SetActive(false);
        // The index is kept in the same step, because the next change has to know which light to
        // put out.
        lights[_light = light].SetActive(true);
    }

    private void InitSlot(int index) =>
        SkillItems[index].Initialize(SkillMgr.Ins.GetDress(index), index, SkillMgr.Ins.IsSlotLock(index));

    /// <summary>
    /// The id is -1 when the slot has been emptied, as SkillMgr.AnnounceDress sends it.
    /// </summary>
    private void EquipSkill(int index, int id) => SkillItems[index].SetSkillData(id);

    private void SlotUnlock(int index)
    {
        InitSlot(index);
        // An unlock changes only how the switch looks; casting stays off or on until the player
        // taps.
        Auto.ShowUsable(!SkillMgr.Ins.IsSlotLock(0));
    }

    private void AutoBtnOnClick()
    {
        if (SkillMgr.Ins.IsSlotLock(0))
        {
            Asking.Tell(SkillMgr.Ins.GetSlotLockTips(0));
            return;
        }
        SetAuto(!GameSettingMgr.Ins.IsAutoSkill);
        PointerInput.NoteSwitched(Auto.GameObject);
    }

    private void SetAuto(bool isOn)
    {
        GameSettingMgr.Ins.SetAutoSkill(isOn);
        Auto.ShowUsable(!SkillMgr.Ins.IsSlotLock(0));
        auto_off.GameObject.SetActive(!isOn);
        auto_on.GameObject.SetActive(isOn);
    }
}
