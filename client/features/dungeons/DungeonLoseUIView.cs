/*
 * Slides the defeat popup in, and out again when either button is tapped. Open resets the state
 * and starts from the hidden position; SlideOut ends in OnGone, which closes the window and opens
 * the dungeon's window at its remembered level.
 */
namespace Kestrune.Client;

public sealed class DungeonLoseUIBingding : BaseUIBinding
{
    public RectTransform PopupRoot = null!;
    public FlagButton GotoStrong = null!, BtnClose = null!;
}

/// <summary>After a lost fight: what makes a hero stronger. It leads back to the dungeon's window.</summary>
public sealed class DungeonLoseUIView : BaseUI<DungeonLoseUIBingding>
{
    private const float Shown = 75, Hidden = -1005, Seconds = 0.3f;

    private bool isClosing;
    private int dungeonId;

    protected override string _resKey => "UIAssets/Dungeon/DungeonLoseUiView";

    public override object[] SampleArgs => [DungeonConfigTable.Boss];

    /// <summary>[(dungeon id)]; the guide shows it without one.</summary>
    protected override void Open(object[] args)
    {
        isClosing = false;
        // Anything but a single int gives 0, and OnGone then closes without opening a dungeon.
        dungeonId = args is [int id] ? id : 0;
        SoundMgr.Ins.PlayByAudioId(SoundId.Defeat);
        // A slide left over from the last showing would pull against the new one.
        Tween.KillAll(_uib.PopupRoot);
        _uib.PopupRoot.SetLocalPos_y(Hidden);
        Tween.MoveY(_uib.PopupRoot, Shown, Seconds).Ease(Ease.OutBack);
    }

    protected override void AddEvent()
    {
        Listen(_uib.GotoStrong.onClick, SlideOut);
        Listen(_uib.BtnClose.onClick, SlideOut);
    }

    private void SlideOut(string flag, GameObject button)
    {
        // Both buttons lead here; a second tap during the 0.3 seconds would start the slide again.
        if (isClosing) return;
        isClosing = true;
        Tween.KillAll(_uib.PopupRoot);
        Tween.MoveY(_uib.PopupRoot, Hidden, Seconds).Ease(Ease.InBack).OnComplete(OnGone);
    }

    private void OnGone()
    {
        Close(true);
        if (dungeonId != 0) UIRoot.ShowUI<DungeonUIView>(dungeonId, DungeonMgr.Ins.GetSelectLevel(dungeonId));
    }
}
