/*
 * Keeps the player's record as the server last told it and answers questions about it. Requests go
 * out through the Req methods; the handlers registered in AddEvent take the replies, store them
 * and then trigger events, on which the views read the new state. Base values lie in Attrs, while
 * levels and next costs lie in PlayerInfo, so a level-up must update both. The busy flag lets one
 * level-up be under way at a time: ReqPlayerUpAttr raises it and AckPlayerUpAttr lowers it.
 */
using System.Globalization;
using System.Numerics;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>
/// The player's own record: account, profile, currencies, and the attributes bought with coins. Every change comes from
/// the server; nothing here adds or subtracts.
/// </summary>
public sealed class PlayerMgr : BaseMgr<PlayerMgr>
{
    private const string LevelUpEffect = "Effect/Prefab/common/FX_Hero_shengji01";

    private readonly BusyFlag _busy = new();

    /// <summary>The answer to the login; none before the first.</summary>
    public S2CLogin? AccountInfo { get; set; }

    /// <summary>
    /// Null until the first full reply and again after ForgetPlayer. The questions below then
    /// answer from empty records instead of failing.
    /// </summary>
    public S2CPlayerInfo? PlayerInfo { get; private set; }

    /// <summary>Base value by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; private set; } = null!;

    /// <summary>Above 0 while a level-up is on its way.</summary>
    public int CurState => _busy.State;

    public override void InitData() => Attrs = new DictionaryEx<int, long>(0);

    public override void AddEvent()
    {
        Handle(Game.GtPlayerInfo, AckPlayer);
        Handle(Game.PlayerInfoUpdate, AckPlayerInfoUpdate);
        Handle(Game.CharacterAttrLevelUp, AckPlayerUpAttr);
        Handle(Game.PlayerMemberDailyReward, PlayerMemberDailyReward);
    }

    /// <summary>
    /// Clears the base values only; account and profile stay, unlike in ForgetPlayer.
    /// </summary>
    public override void ResetData() => Attrs.Clear();

    /// <summary>Before somebody logs in: what is left of the last player must not pass for his.</summary>
    public void ForgetPlayer()
    {
        AccountInfo = null;
        PlayerInfo = null;
        Attrs.Clear();
    }

    /// <summary>Names what this machine remembers of him alone. All servers count their players from the same number on.</summary>
    public string KeyOf(string setting) => $"{setting}-{AccountInfo?.PlayerId}-{AccountInfo?.CreateTime}";

    // ---- Requests

    public void ReqPlayerInfo() => TcpNetworkMgr.Ins.Send(NetUtil.Serialize(Game.GtPlayerInfo, false, new C2SPlayerInfo()));

    /// <summary>Buys one level of a base attribute. The caller has checked the price.</summary>
    public void ReqPlayerUpAttr(string attrKey)
    {
        // A second purchase is neither sent nor queued while one is under way. The event lets the
        // row flash, so the press is still answered.
        if (CurState > 0)
        {
            EventDispatcher.TriggerEvent(EventID.ATTR_LEVEL_UP_CROWD, attrKey);
            return;
        }
        // Raised before sending, so that a further call made before the reply takes the branch
        // above.
        _busy.State = 1;
        NetUtil.Send(Game.CharacterAttrLevelUp, new C2SAttrLevelUp { AttrKey = attrKey });
    }

    // ---- Replies

    private void AckPlayer(ByteBuf buffer)
    {
        // A full reply replaces the whole record, whereas AckPlayerInfoUpdate changes single
        // fields of it.
        PlayerInfo = NetUtil.Deserialize<S2CPlayerInfo>(buffer);
        AttrUtil.ParseToMap(PlayerInfo.AttrsLevel?.AttrSet, Attrs);
        EventDispatcher.TriggerEvent(EventID.ROLE_REFRESH);
    }

    private void AckPlayerInfoUpdate(ByteBuf buffer)
    {
        // An update changes a record that is already there; one that comes before the first full
        // reply is dropped.
        if (PlayerInfo?.PlayerInfo is not { } mine) return;
        PlayerInfo change = NetUtil.Deserialize<S2CUpdatePlayer>(buffer).PlayerInfo;
        mine.PlayerId = change.PlayerId;
        // From here on a field is copied only if the message carries it. An update with coins
        // alone leaves level, name and the rest as they were, where plain copying would overwrite
        // them with defaults.
        if (change.HasLevel) mine.Level = change.Level;
        if (change.HasCoin) mine.Coin = change.Coin;
        if (change.HasDiamond) mine.Diamond = change.Diamond;
        if (change.HasExp) mine.Exp = change.Exp;
        if (change.HasName) mine.Name = change.Name;
        if (change.HasMemberShip) mine.MemberShip = change.MemberShip;
        EventDispatcher.TriggerEvent(EventID.ROLE_REFRESH);
    }

    private void AckPlayerUpAttr(ByteBuf buffer)
    {
        // Lowered before anything can return, so that a refusal does not block the next purchase.
        _busy.State = 0;
        var reply = NetUtil.Deserialize<S2CAttrLevelUp>(buffer);
        int attrId = AttributeDescConfigTable.Ins.GetAttrIdByKeyName(reply.AttrKey);
        long total = AttrUtil.GetAttrVal(reply.AddAttrs, attrId);
        // A refusal names the attribute and brings no value.
        if (total == 0) return;

        SetLevelAndUpCost(reply.AttrKey, reply.NewLevel, reply.NextLevelCost);
        // The reply brings the new total, not the gain, so it replaces the old value: 120 followed
        // by a reply of 130 gives 130, not 250.
        Attrs[attrId] = total;
        HeroEntity? hero = GameRules.player?.heroEntity;
        // Runs after the new value is stored, so the calculation can take it in, and before the
        // event, so listeners that read the hero's values find them recomputed.
        hero?.attrComp.CalculateAllAttribute();
        EventDispatcher.TriggerEvent(EventID.ATTR_LEVEL_UP, reply.AttrKey, reply.NewLevel, reply.NextLevelCost);
        // Without a hero in the fight only the effect is left out; the sound and the call to
        // GameRules still follow.
        if (hero != null) ParticleManager.CreateParticleAtTarget(hero, Vector2.Zero, LevelUpEffect, 0.5f, 0);
        SoundMgr.Ins.PlayByAudioId(SoundId.LevelUp);
        GameRules.OnAttributeBought();
    }

    private void PlayerMemberDailyReward(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CMemberDailyReward>(buffer);
        // Only shows the reward. Currencies change when the server sends the record or an update
        // of it.
        RewardMgr.Ins.OpenRewardUi("获得会员奖励~", [.. reply.MemberReward], UILayer.PopUp, true);
        MessageLog.Write(nameof(PlayerMgr), reply);
    }

    // ---- Questions. They are asked only in the game, when the record is there.

    private PlayerInfo Profile => PlayerInfo?.PlayerInfo ?? new PlayerInfo();
    /// <summary>
    /// Gives a fresh, empty object when there is no record, so readers get defaults. Writing
    /// through it changes the player's record only when that record is there.
    /// </summary>
    private AttrsLevel Levels => PlayerInfo?.AttrsLevel ?? new AttrsLevel();

    public bool HideCharge => Profile.HideCharge;
    public bool IsMember => Profile.MemberShip;
    public long DiamonCount => Profile.Diamond;
    /// <summary>
    /// Having exactly the price is enough, as it is for coins.
    /// </summary>
    public bool EnoughDiamond(long cost) => DiamonCount >= cost;

    /// <summary>
    /// Coins travel as text and are parsed at each call, so they may outgrow a long. Empty text
    /// counts as 0, since parsing it would throw.
    /// </summary>
    public BigInteger GetCoinCountBigInt() =>
        Profile.Coin.Length == 0 ? 0 : BigInteger.Parse(Profile.Coin, CultureInfo.InvariantCulture);
    public string GetCoinCountForDisplay() => AttrUtil.Short(GetCoinCountBigInt());
    /// <summary>
    /// The cost must be a whole number as text, such as the "0" that GetLevelAttrByAttrId gives
    /// when there is none; anything else throws.
    /// </summary>
    public bool EnoughCoin(string cost) => GetCoinCountBigInt() >= BigInteger.Parse(cost, CultureInfo.InvariantCulture);
    public bool EnoughCoin(long cost) => GetCoinCountBigInt() >= cost;

    /// <summary>
    /// Turns the key into an id, from which the other method finds the key again, so level and cost
    /// depend on the attribute's entry in the description table.
    /// </summary>
    public long GetLevelAttrByAttrKey(string attrKey, out int level, out string upCost) =>
        GetLevelAttrByAttrId(AttributeDescConfigTable.Ins.GetAttrIdByKeyName(attrKey), out level, out upCost);

    /// <summary>The base value of an attribute; level and next cost for those that are bought with coins.</summary>
    public long GetLevelAttrByAttrId(int attrId, out int level, out string upCost)
    {
        (level, upCost) = LevelAndCost(KeyOf(attrId)) ?? (0, "0");
        // Read for any id, also for attributes that coins do not buy; those come with level 0 and
        // cost "0".
        return Attrs[attrId];
    }

    /// <summary>
    /// An attribute without a level of its own counts as level 1 here, while GetLevelAttrByAttrKey
    /// reports 0 for it.
    /// </summary>
    public int GetAttrLevelByAttrKey(string attrKey) => LevelAndCost(attrKey)?.Level ?? 1;
    public int GetAttrLevelByAttrId(int attrId) => GetAttrLevelByAttrKey(KeyOf(attrId));

    private static string KeyOf(int attrId) => AttributeDescConfigTable.Ins.GetConfigItemById(attrId)?.attrName ?? "";

    /// <summary>
    /// These keys must match those in SetLevelAndUpCost and the rows of PlayerAttrsView. A new
    /// buyable attribute needs a case in both switches, or its level is stored but not read, or the
    /// reverse.
    /// </summary>
    private (int Level, string Cost)? LevelAndCost(string attrKey) => attrKey switch
    {
        "attack" => (Levels.AtkLevel, Levels.AtkUpCost),
        "hp" => (Levels.HpLevel, Levels.HpUpCost),
        "restoreHp" => (Levels.RestoreHpLevel, Levels.RestoreHpUpCost),
        "atkSpeed" => (Levels.AtkSpeedLevel, Levels.AtkSpeedUpCost),
        "critRate" => (Levels.CritRateLevel, Levels.CritRateUpCost),
        "critDmgPercent" => (Levels.CritDamageLevel, Levels.CritDamageUpCost),
        "doubleHitRate" => (Levels.TwoHitRateLevel, Levels.TwoHitRateUpCost),
        "tripleHitRate" => (Levels.TriHitRateLevel, Levels.TriHitRateUpCost),
        _ => null,
    };

    /// <summary>
    /// Writes level and next cost together, so that a price never stands beside the level before
    /// it. A key without a case changes nothing.
    /// </summary>
    public void SetLevelAndUpCost(string attrKey, int level, string upCost)
    {
        AttrsLevel levels = Levels;
        switch (attrKey)
        {
            case "attack": (levels.AtkLevel, levels.AtkUpCost) = (level, upCost); break;
            case "hp": (levels.HpLevel, levels.HpUpCost) = (level, upCost); break;
            case "restoreHp": (levels.RestoreHpLevel, levels.RestoreHpUpCost) = (level, upCost); break;
            case "atkSpeed": (levels.AtkSpeedLevel, levels.AtkSpeedUpCost) = (level, upCost); break;
            case "critRate": (levels.CritRateLevel, levels.CritRateUpCost) = (level, upCost); break;
            case "critDmgPercent": (levels.CritDamageLevel, levels.CritDamageUpCost) = (level, upCost); break;
            case "doubleHitRate": (levels.TwoHitRateLevel, levels.TwoHitRateUpCost) = (level, upCost); break;
            case "tripleHitRate": (levels.TriHitRateLevel, levels.TriHitRateUpCost) = (level, upCost); break;
        }
    }
}
