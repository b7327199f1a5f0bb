/*
 * Keeps the player's blessings, their remaining seconds and the attributes they grant. Update
 * recounts the seconds from the server's clock and sends one request when a blessing reaches its
 * end. The replies come back to BlessingInfoCall, which replaces the list, and
 * BenedictionReceiveCall, which restarts a single blessing; both refresh Attrs before they raise
 * their events. Cards and the main view read the times through GetBlessingTime.
 */
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Counts the blessings down. At the end of one it asks once: to renew it by card, or for the new attributes.</summary>
public sealed class BenedictionMgr : BaseMgr<BenedictionMgr>
{
    /// <summary>The player owns the card that renews blessings.</summary>
    public bool IsAutoBlessing { get; private set; }

    /// <summary>What running blessings grant, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    public List<BlessingDto> BenedictionDtoList { get; private set; } = [];

    /// <summary>Seconds left by blessing. Once below 1 it stays so, until an activation comes.</summary>
    public Dictionary<int, int> BlessingState { get; } = [];

    public override void AddEvent()
    {
        Handle(Game.BlessingInfo, BlessingInfoCall);
        Handle(Game.BlessingReceive, BenedictionReceiveCall);
    }

    public override void ResetData()
    {
        Attrs.Clear();
        BenedictionDtoList.Clear();
        BlessingState.Clear();
    }

    public override void Update() => UpdateBenedictionTime();

    /// <summary>
    /// An id that is not counted gives 0, the same as a blessing that has ended.
    /// </summary>
    public int GetBlessingTime(int id) => BlessingState.GetValueOrDefault(id);

    public int GetFreeCount(int id) => BenedictionDtoList.Find(blessing => blessing.ConfigId == id)?.FreeCount ?? 0;

    public static int GetAdIdByBenediction(int id) => BlessingListConfigTable.AdvertOf(id);

    /// <summary>The first blessing that can be taken decides: red if it costs nothing, else the advert's dot.</summary>
    public void CheckBlessingRedPoint(out bool red, out bool advert)
    {
        // A blessing can be taken if it has a free use or has run out. If the first such one has
        // no free use, the advert's dot shows, unless adverts are removed, even when a later one
        // is free.
        BlessingDto? first = BenedictionDtoList.Find(blessing => blessing.FreeCount > 0 || GetBlessingTime(blessing.ConfigId) < 1);
        red = first != null && (first.FreeCount > 0 || AdMgr.Ins.IsRemoveAd);
        advert = first != null && !red;
    }

    public void ReqBenedictionInfo()
    {
        var request = new C2SBlessingInfo();
        NetUtil.Send(Game.BlessingInfo, request);
        LogUtil.Debug($"<color=lime>Benediction：event : C2SBlessingInfo-> msg : {request}</color>");
    }

    public void ReqBenedictionReceive(int id) => NetUtil.Send(Game.BlessingReceive, new C2SBlessingReceive { ConfigId = id });

    private void UpdateBenedictionTime()
    {
        foreach (BlessingDto blessing in BenedictionDtoList)
        {
            int id = blessing.ConfigId;
            // Only adds an id that is not yet counted. A blessing that has already ended when
            // first seen gets a value below 1 and is skipped by the next line, so it causes no
            // request.
            BlessingState.TryAdd(id, SecondsLeft(blessing));
            // This is what makes the end a single event: when the count falls from 1 to 0 the
            // request goes out, and from the next pass on the blessing is skipped here.
            if (BlessingState[id] < 1) continue;
            BlessingState[id] = SecondsLeft(blessing);
            if (BlessingState[id] > 0) continue;

            if (IsAutoBlessing)
            {
                ReqBenedictionReceive(id);
                // Blessings further down the list have not been recounted in this pass, so one
                // that ended at the same time still has its old value and is renewed in the next
                // Update.
                return;
            }
            ReqBenedictionInfo();
            RefreshIcon(id);
        }
    }

    private void BlessingInfoCall(ByteBuf buffer)
    {
        var info = NetUtil.Deserialize<S2CBlessingInfo>(buffer);
        BenedictionDtoList = [.. info.BlessingDtos];
        IsAutoBlessing = info.Privilege;
        // Runs after the list and the card are set, as it uses both, and before the events, so
        // that listeners find a time for new blessings. It may itself send a request if a blessing
        // has just ended.
        UpdateBenedictionTime();
        Attrs.Refill(info.Attrs);
        EventDispatcher.TriggerEvent(EventID.BENEDICTION_INFO);
        EventDispatcher.TriggerEvent(EventID.BENEDICTION_ATTR_CHANGE);
        LogUtil.Debug($"<color=lime>Benediction：event : S2CBlessingInfo -> msg : {info}</color>");
    }

    private void BenedictionReceiveCall(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CBlessingReceive>(buffer);
        // A reply without a blessing still refreshes the attributes, but restarts nothing and
        // raises no receive event.
        if (reply.BlessingDto != null) Restart(reply.BlessingDto);
        Attrs.Refill(reply.Attrs);
        EventDispatcher.TriggerEvent(EventID.BENEDICTION_ATTR_CHANGE);
        if (reply.BlessingDto != null) EventDispatcher.TriggerEvent(EventID.BENEDICTION_RECEIVE, reply.BlessingDto);
        LogUtil.Debug($"<color=lime>Benediction：event : S2CBlessingReceive-> msg : {reply}</color>");
    }

    private void Restart(BlessingDto blessing)
    {
        int index = BenedictionDtoList.FindIndex(listed => listed.ConfigId == blessing.ConfigId);
        // A blessing that is not in the list is ignored, so no time is kept for it.
        if (index < 0) return;
        BenedictionDtoList[index] = blessing;
        // Written directly, unlike the TryAdd of the countdown: this lifts an ended blessing above
        // 0, so that it is counted again.
        BlessingState[blessing.ConfigId] = SecondsLeft(blessing);
        RefreshIcon(blessing.ConfigId);
    }

    /// <summary>
    /// The cast drops the clock's fraction, so a started second counts in full: an end at 100 with
    /// the clock at 99.7 leaves 1, and 0 is reached at 100.
    /// </summary>
    private static int SecondsLeft(BlessingDto blessing) => blessing.ExpireTime - (int)TimeUtil.ServerTime;

    private void RefreshIcon(int id)
    {
        // The icon is touched only while the main view is open and loaded.
        if (UIRoot.GetSingleUI<MainUIView>() is { HasLoad: true } main) main.RefreshBlessingIcon(id, over: GetBlessingTime(id) < 1);
    }
}
