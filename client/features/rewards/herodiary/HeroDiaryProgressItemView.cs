/*
 * Paints one milestone from what HeroDiaryMgr holds at the moment of the call, so Show has to run
 * again after a push.
 */
namespace Kestrune.Client;

/// <summary>A milestone on the diary's bar.</summary>
public sealed class HeroDiaryProgressItemView : UIParts
{
    public PrizeCell _btn = null!;
    public Text _progressValue = null!;
    public GameObject _reachedTag = null!;

    public void Show(HeroDiaryProgressConfig config)
    {
        HeroDiaryMgr diary = HeroDiaryMgr.Ins;
        bool isReached = diary.IsReached(config), isTaken = diary.IsTaken(config);
        _progressValue.Content = $"{config.Progress}";
        _reachedTag.SetActive(isReached);
        _btn.Show(config.Reward);
        // Taken outweighs unreached: a taken milestone is not locked, even if Progress is below
        // it.
        _btn.ShowState(isReached, isLocked: !isReached && !isTaken, isTaken, () => diary.ReqProgressReward(config.TypeId));
        _btn.Icon.SetGrey(isTaken);
    }
}
