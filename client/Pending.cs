// Classes that others name already and that are being written. Whoever brings the real one deletes its line here.

namespace Kestrune.Client;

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

public abstract class PendingView : UIContainer
{
    protected override string _resKey => "";
    public override void Show(params object[] args) { }
    public override void Close(bool isDestroy) => UIRoot.RemoveSingleUIFromList(this);
}
