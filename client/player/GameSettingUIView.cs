/*
 * Copies the stored idle, sound and shake settings into the toggles on opening, then passes each
 * change straight to the manager that keeps it, with no confirming step. Idle options count from 1
 * and the toggle array from 0, so Open and AddEvent both shift by one.
 */
namespace Kestrune.Client;

public sealed class GameSettingUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public Toggle time_10_Toggle = null!, time_20_Toggle = null!, time_30_Toggle = null!, time_never_Toggle = null!;
    public ToggleButton tgBtn_voice = null!, tgBtn_sound = null!, tgBtn_shake = null!;
}

/// <summary>Sound, screen shake, and how soon the lock screen comes.</summary>
public sealed class GameSettingUIView : BaseUI<GameSettingUIBingding>
{
    protected override string _resKey => "UIAssets/Personal/GameSettingUIView";

    /// <summary>In the order of the idle options, which begin at 1.</summary>
    private Toggle[] IdleToggles => [_uib.time_10_Toggle, _uib.time_20_Toggle, _uib.time_30_Toggle, _uib.time_never_Toggle];

    protected override void Open(object[] args)
    {
        for (int option = 1; option <= IdleToggles.Length; option++)
        {
            Toggle toggle = IdleToggles[option - 1];
            // Whole minutes, the rest dropped: 600 seconds reads "10分钟". An option without an
            // entry in the dictionary reads "永不".
            string label = GameIdleMgr.Ins.IdleTypeDic.TryGetValue(option, out int seconds) ? $"{seconds / 60}分钟" : "永不";
            foreach (Text text in toggle.GameObject.GetComponentsInChildren<Text>(includeInactive: true)) text.Content = label;
            toggle.SetSilently(option == GameIdleMgr.Ins.GameIdleType);
        }
        // The music and sound listeners flip the state whatever value they receive, so a change
        // event raised while filling the window would switch them over.
        _uib.tgBtn_voice.SetChecked(SoundMgr.Ins.IsMusic(), false);
        _uib.tgBtn_sound.SetChecked(SoundMgr.Ins.IsSound(), false);
        _uib.tgBtn_shake.SetChecked(GameSettingMgr.Ins.IsOnShake, false);
        Grow(_uib.window);
    }

    protected override void AddEvent()
    {
        for (int i = 0; i < IdleToggles.Length; i++)
        {
            // A copy for each turn: the lambdas would otherwise share i, which ends at 4, and
            // every toggle would store option 5.
            int option = i + 1;
            Listen(IdleToggles[i].onValueChanged, isOn =>
            {
                // The toggle that goes off reports too; only the one switched on names the new
                // choice.
                if (isOn) GameIdleMgr.Ins.SetCheckSetting(option);
            });
        }
        Listen(_uib.tgBtn_voice.onValueChanged, _ => SoundMgr.Ins.ToggleMusic());
        Listen(_uib.tgBtn_sound.onValueChanged, _ => SoundMgr.Ins.ToggleSound());
        Listen(_uib.tgBtn_shake.onValueChanged, GameSettingMgr.Ins.SetShake);
        ListenToFlags(OnButton);
    }

    private void OnButton(string flag, GameObject _)
    {
        if (flag == "OpenUser") UIRoot.ShowUI<UserRegistrationProtocolUIView>();
        else if (flag == "OpenPrivacy") UIRoot.ShowUI<PrivacyClauseUIView>();
        else if (flag == "Close") Shrink(_uib.window);
    }
}
