namespace Kestrune.Client;

/// <summary>The view of a feature that is still closed, so that its entrance can name it. Shows nothing.</summary>
public abstract class PendingView : UIContainer
{
    protected override string _resKey => "";
    public override void Show(params object[] args) { }
    public override void Close(bool isDestroy) => UIRoot.RemoveSingleUIFromList(this);
}
