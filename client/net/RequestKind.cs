using Kestrune.Protocol;
using static Kestrune.Protocol.Game;

namespace Kestrune.Network;

/// <summary>What the link does about a request besides sending it.</summary>
[Flags]
internal enum RequestKind
{
    /// <summary>Each tap counts, and what is lost waits for another one.</summary>
    Plain = 0,

    /// <summary>
    /// It costs something. Until it is answered, the same again is a second tap on a button that still shows the old price, and must
    /// not buy twice.
    /// </summary>
    Once = 1,

    /// <summary>
    /// Asked again by itself when the link has lost it or a full disk refused it. The server must count it once, by its number, and
    /// the player must still want it by then.
    /// </summary>
    Again = 2,
}

/// <summary>The kind of each request there is. A new one is named here, too.</summary>
internal static class RequestKinds
{
    public static RequestKind Of(ByteBuf request) => Of((Game)request.BufType);

    public static RequestKind Of(Game request) => request switch
    {
        // Questions.
        QuestModuleList or ShopList or SummonInfo or BlessingInfo or AdModuleInfo or MailList or MiningMapBlocks or StarModuleInfo
            or StageDungeonList or StageNecklaceDungeonReentrance or ChestIdleRewardInfo or BattlepassInfoDetail
            or LeaguesActivityInfo or LeaguesSeasonState or LeaguesSeasonRankDetail => RequestKind.Again,

        // What has happened.
        GuideInfoStart or GuideInfoFinish or MailRead or MiningMoveDepth or StarProduceAccelerateFinish or StageDungeonFightEnd
            or StageEnterNecklaceDungeon or StageNecklaceDungeonFightEnd or LeaguesSeasonSignup or LeaguesSeasonFightEnd => RequestKind.Again,

        // What the server owes him.
        QuestModuleReward or WeekSignInReward or HeroDiaryReward or MailReward or ShopFirstChargeReward or BattlepassLevelReward
            or BattlepassBoxReward or LeaguesSeasonReward or StarReward or MiningAddHole => RequestKind.Again,

        // The same, but a second tap would claim or use up the next one.
        AdWatched or BlessingReceive or ChestIdleRewardGain or ChestCatchFlyingChests => RequestKind.Once | RequestKind.Again,

        // What he pays for with one tap.
        ShopBuy or ShopRefresh or SummonLottery or HeroBuy or SuppliesRandom or CollectionUpgrade or TreasureBuy or TreasureLevelUp
            or NecklaceStrengthening or StarUpgrade or StarProduceAccelerate or ResearchEntryLevelUp or ResearchAccelerate
            or MiningExcavateBlock or StageEnterDungeon or StageSweepDungeon or StageNecklaceDungeonEventRefresh
            or LeaguesSeasonEnterFight or WheelTurn or StageFightSpeedUp => RequestKind.Once,

        // He may hold the button, but the next roll takes away what the last one brought.
        TraitRefresh => RequestKind.Once,

        // What he buys again and again by holding a button, which waits at its manager's BusyFlag.
        CharacterAttrLevelUp or HeroStrength or EquipStrength or CompanionStrength or SkillStrength or SuppliesLevelUp
            or TalentCommonLevelUp or TalentPromotionLevelUp => RequestKind.Plain,

        // What he chooses. A second time changes nothing, or he means it.
        HeroPuton or EquipPuton or EquipTakeoff or CompanionPuton or CompanionTakeoff or SkillPuton or SkillTakeoff or NecklaceWear
            or SuppliesEquip or TreasureEquip or TreasureDemount or StarSettleHero or StarUnsettleHero or HeroStar
            or EquipStrengthBatch or CompanionStrengthBatch or SkillStrengthBatch or EquipCompound or CompanionCompound or SkillCompound
            or NecklaceDecompose or NecklaceBatchDecompose or TalentResetCommonNode or TalentResetPromotionNode or MailDelete
            or PlayerRedeemCode or SdkChargeCreateDravokOrder => RequestKind.Plain,

        // Those who ask see to these themselves: the login, the heartbeat and the campaign.
        AuthSelectLoginAddr or AuthLoginCheck or GtNoticeData or GtPlayerInfo or GtPlayerReconnect or GtPlayerHeartbeat
            or StageDefeatEnemy or StageEndRound or StageRefreshFightSpeedUp => RequestKind.Plain,

        _ => throw new ArgumentOutOfRangeException(nameof(request), request, $"not in {nameof(RequestKinds)}"),
    };
}
