/*
 * Shows one blessing and keeps its remaining minutes current. SetData fills the card from the
 * server's data and the config tables, then VisualRefresh chooses between the button and the
 * running state. Update calls VisualRefresh again only when the minute count changes, so other
 * changes, such as a new free use, need another SetData.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The card of one blessing: its level and bonus, and its button or the minutes that it still runs.</summary>
public sealed class BenedictionItem : UIParts
{
    private const string Forever = "永久";

    private int _shownMinutes;

    public Text name = null!, desc = null!, value = null!, time = null!, level = null!, progressValue = null!, enableTimeTxt = null!;
    public ImageProgress progress = null!;
    public GameObject getBtn = null!, getByAd = null!, getFree = null!;
    public GameObject frame = null!, enable = null!, enableTime = null!, burst = null!;

    /// <summary>0 until the card is filled.</summary>
    public int Id { get; private set; }

    public string Name => name.Content;

    private static BenedictionMgr Mgr => BenedictionMgr.Ins;
    /// <summary>
    /// Rounds up, so a blessing with a single second left still shows 1 minute: 61 seconds give 120
    /// / 60 = 2, 60 give 119 / 60 = 1, and 0 gives 59 / 60 = 0. Negative times count as 0.
    /// </summary>
    private int MinutesLeft => (Math.Max(0, Mgr.GetBlessingTime(Id)) + 59) / 60;

    public void SetData(BlessingDto blessing)
    {
        Id = blessing.ConfigId;
        BlessingListConfig config = BlessingListConfigTable.Ins.GetConfigItemById(Id)!;
        BlessingLevelConfig row = BlessingLevelConfigTable.Ins.GetConfig(Id, blessing.Lv);
        name.Content = config.CnName;
        desc.Content = config.BlessingDesc;
        level.Content = $"{blessing.Lv}";
        value.Content = $"{row.Value / 100}%";
        // A row that needs 0 exp is the last level: the bar is full, and the division by zero is
        // avoided.
        progress.FillAmount = row.exp == 0 ? 1 : blessing.Exp / (float)row.exp;
        progressValue.Content = row.exp == 0 ? "Max" : $"{blessing.Exp}/{row.exp}";
        time.Content = Mgr.IsAutoBlessing ? Forever : $"{row.During / 60}分钟";
        VisualRefresh();
    }

    public void Celebrate()
    {
        // Switching off first makes the next call a real change, even if the burst is still on
        // from an earlier level.
        burst.SetActive(false);
        burst.SetActive(true);
        SoundMgr.Ins.PlayByAudioId(SoundId.LevelUp);
    }

    protected override void Update() => RefreshTime();

    private void RefreshTime()
    {
        // Update can run before SetData, when there is no blessing to look up yet.
        if (Id != 0 && MinutesLeft != _shownMinutes) VisualRefresh();
    }

    /// <summary>A free use is offered even while the blessing runs.</summary>
    private void VisualRefresh()
    {
        _shownMinutes = MinutesLeft;
        bool hasFreeUse = Mgr.GetFreeCount(Id) > 0;
        // Without a free use, the button needs a blessing that has run out and no renewing card.
        // With the card, only free uses are offered.
        bool isOffered = hasFreeUse || (!Mgr.IsAutoBlessing && _shownMinutes == 0);
        bool isFree = hasFreeUse || AdMgr.Ins.IsRemoveAd;
        getBtn.SetActive(isOffered);
        getFree.SetActive(isFree);
        getByAd.SetActive(!isFree);
        frame.SetActive(isOffered);
        enable.SetActive(!isOffered);
        enableTime.SetActive(!isOffered);
        enableTimeTxt.Content = Mgr.IsAutoBlessing ? Forever : $"{_shownMinutes}分钟";
    }
}
