/*
 * Shows one row of text for each part of a single string and fits the window to them. Open fills
 * the rows, measures them and only then lets the window enter; the close button makes it leave.
 */
namespace Kestrune.Client;

public sealed class RulesUIBingding : BaseUIBinding
{
    public RectTransform window = null!, paragraphs = null!;
    public RowLayout paragraph = null!;
    public FlagButton CloseBtn = null!;
}

/// <summary>The rules behind a help button, in a window as high as they are.</summary>
public sealed class RulesUIView : BaseUI<RulesUIBingding>
{
    private const float FrameHeight = 124, Tallest = 1000;

    protected override string _resKey => "CommonUI/RulesUIView";

    public override object[] SampleArgs => ["每次挖掘消耗一把矿镐，矿镐每十分钟恢复一把。|挖得越深，矿石越多。"];

    /// <summary>[paragraphs, parted by "|"]</summary>
    protected override void Open(object[] args)
    {
        _uib.paragraph.ShowRows(((string)args[0]).Split('|'),
            (row, text) => row.GameObject.GetComponentInChildren<Text>()!.Content = text);
        // The new texts must be laid out before their height is read below.
        LayoutSystem.RebuildNow(_uib.window);
        // Paragraphs of 500 give a window of 624; above 876 it stays at 1000.
        _uib.window.Height = Math.Min(Tallest, _uib.paragraphs.Height + FrameHeight);
        Enter(_uib.window);
    }

    protected override void AddEvent() => Listen(_uib.CloseBtn.onClick, (_, _) => Leave(_uib.window));
}
