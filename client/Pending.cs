// Classes that others name already and that are being written. Whoever brings the real one deletes its line here.

namespace Kestrune.Client;

public sealed class WatchAdUIView : PendingView;
public sealed class MainQuestUIView : PendingView;
public sealed class MainUIView : PendingView
{
    public void ShowStageView(bool show) { }
    public void ShowStage(string name, int round, float progress, bool inCycle) { }
    public void ShowBossFade(bool show, string heroIcon, string bossIcon) { }
    public void ShowVictory() { }
}

public static class FlyIconBattle
{
    public static void Fly(int itemId, System.Numerics.Vector2 start, System.Numerics.Vector2 end, int count, Action? done) { }
}

public static class FlyIconPool
{
    public static System.Numerics.Vector2 GetGeneralEndPos(int itemId) => default;
}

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
