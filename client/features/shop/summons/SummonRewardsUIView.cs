using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class SummonRewardsUIBingding : BaseUIBinding
{
    public CommonRewardList RewardList = null!;
    public SummonSpotlight spotlight = null!;
    public SummonPrices prices = null!;
    public RectTransform plate = null!;
    public CanvasGroup buttons = null!, draws = null!;
    public GameObject newTag = null!;
}

/// <summary>Draws when it opens, with a summon and a kind of draw; reveals what came, and offers to draw again.</summary>
public sealed class SummonRewardsUIView : BaseUI<SummonRewardsUIBingding>
{
    /// <summary>A refused draw has no reply, and a long reveal must not hold the player.</summary>
    private const float LockSeconds = 3;

    private const int MostInLargeCells = 12;
    private const float LargeCell = 152, SmallCell = 96, PlateRim = 12, LockedAlpha = 0.45f;

    private readonly List<GameObject> _newTags = [];
    private int summonType;
    private float timer, _answerTimer;

    protected override string _resKey => "UIAssets/Shop/SummonRewardsUIView";

    public override object[] SampleArgs => [SummonKind.Equipment, SummonKind.LowDraw];

    private bool canClick => timer <= 0;

    /// <summary>Not before the last draw was answered: a double tap would pay twice and show only the second draw.</summary>
    private bool CanDraw => canClick && _answerTimer <= 0;

    protected override void AddEvent()
    {
        Listen<List<ShowItem>, List<int>>(EventID.SUMMON_LOTTERY, ShowResult);
        Listen(_uib.RewardList.onReveal, Reveal);
        ListenToFlags((flag, _) =>
        {
            if (!canClick) return;
            if (flag == "Close") Close(true);
            else if (!CanDraw) return;
            else if (flag == "Summon_11") Draw(SummonKind.LowDraw);
            else if (flag == "Summon_35") Draw(SummonKind.HighDraw);
        });
    }

    protected override void Open(object[] args)
    {
        summonType = (int)args[0];
        _uib.prices.ShowPrices(summonType);
        Draw((int)args[1]);
        RefreshUi();
    }

    private void Draw(int lotteryType)
    {
        SummonMgr.Ins.RequestSummonLottery(summonType, lotteryType);
        _answerTimer = LockSeconds;
    }

    /// <summary>Locks the buttons anew.</summary>
    public void RefreshUi() => timer = LockSeconds;

    protected override void Update()
    {
        timer -= Time.DeltaTime;
        _answerTimer -= Time.DeltaTime;
        _uib.buttons.Alpha = canClick ? 1 : LockedAlpha;
        _uib.draws.Alpha = CanDraw || !canClick ? 1 : LockedAlpha;
    }

    /// <summary>The guide goes on when the reveal has ended, not before.</summary>
    protected override void TriggerOpenedEvent() { }

    public override void Close(bool isDestroy)
    {
        if (_transform.Exists()) Clear();
        base.Close(isDestroy);
    }

    private void ShowResult(List<ShowItem> rewards, List<int> newItemIds)
    {
        _answerTimer = 0;
        RefreshUi();
        Clear();
        SoundMgr.Ins.PlayByAudioId(SoundId.Summon);
        _uib.spotlight.Begin();
        _uib.RewardList.CellSize = rewards.Count <= MostInLargeCells ? LargeCell : SmallCell;
        _uib.plate.Height = Math.Min(_uib.RewardList.HeightOf(rewards.Count), _uib.RewardList.Rect.Height) + PlateRim;
        _uib.RewardList.ShowItemRewardList([.. rewards], showCount: false, () =>
        {
            timer = 0;
            base.TriggerOpenedEvent();
        }, [.. newItemIds]);
    }

    private void Reveal(ItemScript cell, bool isNew)
    {
        _uib.spotlight.Offer(ItemConfigTable.Ins.GetConfigItemById(cell.ItemId)!, isNew);
        if (!isNew) return;
        _newTags.Add(_uib.newTag.Copy(cell.Transform));
        _newTags[^1].SetActive(true);
    }

    /// <summary>The cells go back to their pool, and must not take the tags along.</summary>
    private void Clear()
    {
        _newTags.ForEach(GameObject.Destroy);
        _newTags.Clear();
        _uib.RewardList.ClearItemScripts();
    }
}
