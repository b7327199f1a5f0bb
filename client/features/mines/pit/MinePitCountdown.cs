/*
 * Keeps the pickaxe count and the clock current while the component is enabled. Events and the
 * enabling itself lead to UpdatePickAxeAddTime; a clock that runs out leads to AskForPickaxe, and
 * the server's answer brings a new time and with it the next update.
 */
namespace Kestrune.Client;

/// <summary>How many pickaxes are held, and how long it is until the next. When that one is due it asks for it.</summary>
public sealed class MinePitCountdown : UIParts
{
    public Text PickaxeText = null!;
    public CountdownClock PickaxeTime = null!;

    private readonly Subscriptions _subscriptions = new();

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
        long held = ItemMgr.Ins.GetCount(ItemId.Pickaxe);
        PickaxeText.Content = $"{held}/{MinePitMgr.Ins.MaxPickaxe}";
        // At 10 of 10 the clock is hidden; at 9 of 10 it shows only while the next time still lies
        // ahead.
        PickaxeTime.GameObject.SetActive(held < MinePitMgr.Ins.MaxPickaxe && SecondsLeft > 0);
        PickaxeTime.Follow(() => SecondsLeft, AskForPickaxe);
    }

    private void AskForPickaxe()
    {
        PickaxeTime.GameObject.SetActive(false);
        MinePitMgr.Ins.ReqAddPickaxe();
    }
}
