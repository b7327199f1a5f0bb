using Kestrune.Protocol;
using static Kestrune.Data.WeekSignInConfigTable;

namespace Kestrune.Client;

public sealed class WeekSignUIBingding : BaseUIBinding
{
    public WeekSignItem[] WeekSignItems = [];
    public FlagButton rewardBtn = null!;
}

/// <summary>The seven days of the sign-in. Opening it is the claim; the reward is shown when it closes.</summary>
public sealed class WeekSignUIView : BaseUI<WeekSignUIBingding>
{
    protected override string _resKey => "UIAssets/WeekSign/WeekSignUIView";

    public override object[] SampleArgs => [new S2CWeekSignInfo { WeekSignDtos = { Enumerable.Range(1, Days).Select(SampleDay) } }];

    private static WeekSignDto SampleDay(int day) =>
        new() { ConfigId = day, Status = day switch { < 3 => Taken, 3 => Due, _ => Later } };

    protected override void AddEvent()
    {
        Listen(_uib.rewardBtn.onClick, (_, _) => CloseWindow());
        // It must not cover what the guide points at; the reward then waits for the guide's end.
        Listen(EventID.GUIDE_START, CloseWindow);
    }

    /// <summary>[the week]. Without a day that is due it claims the first, and the server refuses.</summary>
    protected override void Open(object[] args)
    {
        int curRewardId = 1;
        foreach (WeekSignDto day in ((S2CWeekSignInfo)args[0]).WeekSignDtos)
        {
            if (_uib.WeekSignItems.ElementAtOrDefault(day.ConfigId - 1) is not { } cell) continue;
            cell.SetData(day.ConfigId, day.Status);
            if (day.Status != Due) continue;
            curRewardId = day.ConfigId;
            cell.PlayRewardAnim();
        }
        WeekSignMgr.Ins.RequestWeekSignInReward(curRewardId);
    }

    /// <summary>However it closes, the reward is shown: a slot that opens clears the screen of all windows.</summary>
    public override void Close(bool isDestroy)
    {
        base.Close(isDestroy);
        WeekSignMgr.Ins.OpenRewardUI();
    }

    private void CloseWindow() => Close(true);
}
