/*
 * Opens a help window from a title and a module id, fills one row with icon and text for each help
 * entry, and closes it on a click.
 */
namespace Kestrune.Client;

public sealed class TalentIntroUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!, Lines = null!;
    public Text Title = null!;
    public RowLayout Item = null!;
    public FlagButton CloseBtn = null!;
}

/// <summary>The pictured help of talents and heroes, in a window as high as its lines.</summary>
public sealed class TalentIntroUIView : BaseUI<TalentIntroUIBingding>
{
    private const float FrameHeight = 124;

    protected override string _resKey => "UIAssets/Talent/TalentIntroUIView";

    public override object[] SampleArgs => ["英雄帮助", GameConfig.Module_HeroId];

    /// <summary>[title, the module of its rows in HelpInfoConfig]</summary>
    protected override void Open(object[] args)
    {
        _uib.Title.Content = (string)args[0];
        // A module without help entries gives an empty list, and so a window without rows.
        _uib.Item.ShowRows(HelpInfoConfigTable.Ins.GetHelpsByModuleId((int)args[1]) ?? [], (row, help) =>
        {
            row.GameObject.GetComponentInChildren<IconImage>()!.SetIconKey(help.Icon);
            row.GameObject.GetComponentInChildren<Text>()!.Content = help.Desc;
        });
        LayoutSystem.RebuildNow(_uib.popupRoot);
        _uib.popupRoot.Height = _uib.Lines.Height + FrameHeight;
        Enter(_uib.popupRoot);
    }

    protected override void AddEvent() => Listen(_uib.CloseBtn.onClick, (_, _) => Leave(_uib.popupRoot));
}
