// Classes that others name already and that are being written. Whoever brings the real one deletes its line here.

namespace Kestrune.Client;

public sealed class WatchAdUIView : PendingView;
public sealed class MainQuestUIView : PendingView;
public sealed class MainUIView : PendingView;
public sealed class ItemViewUIView : PendingView;
public sealed class GlobalItemTipUIView : PendingView;

public abstract class PendingView : UIContainer
{
    protected override string _resKey => "";
    public override void Show(params object[] args) { }
    public override void Close(bool isDestroy) => UIRoot.RemoveSingleUIFromList(this);
}

public sealed class RewardMgr : BaseMgr<RewardMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
    public void OpenRewardUi(string title, List<Protocol.ShowItem> rewards, UILayer uiLayer, bool isVipReward) { }
}
