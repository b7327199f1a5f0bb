namespace Kestrune.Client;

// The views of features that are still closed, so that their entrances can name them. A feature that opens brings its own
// view and takes its line away here.

public sealed class WheelUIView : PendingView;
public sealed class DailyQuestUIView : PendingView;
public sealed class CollectionUIView : PendingView;
public sealed class HeroDiaryUIView : PendingView;
public sealed class PassportUIView : PendingView;
public sealed class MailUIView : PendingView;
public sealed class ActivityUIView : PendingView;
public sealed class BenedictionUIView : PendingView;
public sealed class FirstPayRewardUIView : PendingView;
public sealed class HeroMenuUIView : PendingView;
public sealed class CompanionUIView : PendingView;
public sealed class ShopUIView : PendingView;
public sealed class ItemViewUIView : PendingView;

/// <summary>Shows nothing.</summary>
public abstract class PendingView : UIContainer
{
    protected override string _resKey => "";
    public override void Show(params object[] args) { }
    public override void Close(bool isDestroy) => UIRoot.RemoveSingleUIFromList(this);
}
