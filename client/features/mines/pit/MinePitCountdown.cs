namespace Kestrune.Client;

/// <summary>How many pickaxes are held, and how long it is until the next. When that one is due it asks for it.</summary>
public sealed class MinePitCountdown : UIParts
{
    public Text PickaxeText = null!, PickaxeTimeText = null!;
    public GameObject PickaxeTime = null!;

    private readonly Subscriptions _subscriptions = new();
    private Routine? _timeCor;

    private static double SecondsLeft => MinePitMgr.Ins.PickaxeAddNextTime - TimeUtil.ServerTime;

    protected override void OnEnable()
    {
        _subscriptions.Listen(EventID.MinePitPickAxeTime, UpdatePickAxeAddTime);
        _subscriptions.Listen(EventID.MinePitInfoUpdate, UpdatePickAxeAddTime);
        _subscriptions.Listen(EventID.ITEM_CHANGE, (int itemId, long _, long _) =>
        {
            if (itemId == ItemId.Pickaxe) UpdatePickAxeAddTime();
        });
        UpdatePickAxeAddTime();
    }

    protected override void OnDisable() => _subscriptions.End();

    private void UpdatePickAxeAddTime()
    {
        _timeCor?.Stop();
        long held = ItemMgr.Ins.GetCount(ItemId.Pickaxe);
        PickaxeText.Content = $"{held}/{MinePitMgr.Ins.MaxPickaxe}";
        PickaxeTime.SetActive(held < MinePitMgr.Ins.MaxPickaxe && SecondsLeft > 0);
        if (PickaxeTime.ActiveSelf) _timeCor = StartRoutine(TimeCountDown());
    }

    private IEnumerator<Wait> TimeCountDown()
    {
        while (SecondsLeft is > 0 and var left)
        {
            PickaxeTimeText.Content = $"{(int)left / 60:00}：{(int)left % 60:00}";
            yield return Wait.RealSeconds(1);
        }
        PickaxeTime.SetActive(false);
        MinePitMgr.Ins.ReqAddPickaxe();
    }
}
