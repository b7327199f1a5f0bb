using System.Numerics;
using Google.Protobuf;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The player's own record, with the eight attributes that coins buy.</summary>
internal sealed class AttributeRules : Feature
{
    private const string Highest = "MAX";

    private static readonly Ladder[] Ladders =
    [
        new("attack", "atk", row => (row.attack, row.attactCost, row.atkMaxLevel)),
        new("hp", "hp", row => (row.hp, row.hpCost, row.hpMaxLevel)),
        new("restoreHp", "restoreHp", row => (row.restoreHp, row.restoreHPCost, row.restoreHPMaxLevel)),
        new("atkSpeed", "atkSpeed", row => (row.atkSpeed, row.atkSpeedCost, row.atkSpeedMaxLevel)),
        new("critRate", "critRate", row => (row.critRate, row.critRateCost, row.critRateMaxLevel)),
        new("critDmgPercent", "critDamage", row => (row.critDmgPercent, row.critDamageCost, row.critDamageMaxLevel)),
        new("doubleHitRate", "twoHitRate", row => (row.doubleHitRate, row.doubleHitRateCost, row.doubleHitRateMaxLevel)),
        new("tripleHitRate", "triHitRate", row => (row.tripleHitRate, row.tripleHitRateCost, row.tripleHitRateMaxLevel)),
    ];

    private static readonly (Goal, string)[] LevelGoals =
    [
        (Goal.AttackLevel, "attack"), (Goal.AttackSpeedLevel, "atkSpeed"), (Goal.HealthLevel, "hp"),
        (Goal.RegenerationLevel, "restoreHp"), (Goal.CriticalRateLevel, "critRate"),
    ];

    public AttributeRules(Rulebook rules) : base(rules)
    {
        On<C2SPlayerInfo>(Game.GtPlayerInfo, PlayerInfo);
        On<C2SAttrLevelUp>(Game.CharacterAttrLevelUp, LevelUp, refused: request => new S2CAttrLevelUp { AttrKey = request.AttrKey });
        foreach (var (goal, key) in LevelGoals)
            Measures(goal, (player, _) => player.Get<AttributeLevels>().Of(key));
    }

    private S2CPlayerInfo PlayerInfo(Player player, C2SPlayerInfo request)
    {
        var levels = new AttrsLevel { AttrSet = new AttrSet() };
        foreach (var ladder in Ladders)
        {
            var row = Row(player.Get<AttributeLevels>().Of(ladder.Key));
            var (value, cost, _) = ladder.At(row);
            Set(levels, ladder.Stem + "Level", row.TypeId);
            Set(levels, ladder.Stem + "UpCost", cost);
            Set(levels.AttrSet, ladder.Key, value);
        }
        return new S2CPlayerInfo { PlayerInfo = player.Profile.ToMessage(player.Id), AttrsLevel = levels };
    }

    private S2CAttrLevelUp LevelUp(Player player, C2SAttrLevelUp request)
    {
        var ladder = Array.Find(Ladders, ladder => ladder.Key == request.AttrKey);
        Refusal.Unless(ladder != null);

        var levels = player.Get<AttributeLevels>();
        int level = levels.Of(ladder.Key);
        var (_, cost, highest) = ladder.At(Row(level));
        Refusal.Unless(level < highest && cost != Highest, Tip.HighestLevel);
        Refusal.Unless(IsUnlocked(levels, ladder.Key), Tip.Locked);
        player.Pay(ItemId.Coin, BigInteger.Parse(cost));
        levels.Levels[ladder.Key] = level + 1;
        player.Report(Goal.AttributeLevelsBought);

        var (value, nextCost, _) = ladder.At(Row(level + 1));
        var reply = new S2CAttrLevelUp { AttrKey = ladder.Key, NewLevel = level + 1, NextLevelCost = nextCost, AddAttrs = new AttrSet() };
        Set(reply.AddAttrs, ladder.Key, value);
        return reply;
    }

    private bool IsUnlocked(AttributeLevels levels, string key) =>
        Constants.GetAttrUnlock(key) is not var (other, level) || levels.Of(other) >= level;

    private AttributeLevelConfig Row(int level) => Tables.Get<AttributeLevelConfigTable>().FindOrLast(level);

    private static void Set(IMessage message, string fieldName, object value)
    {
        var field = message.Descriptor.FindFieldByName(fieldName);
        field.Accessor.SetValue(message, field.FieldType == Google.Protobuf.Reflection.FieldType.Int64 ? Convert.ToInt64(value) : value);
    }

    /// <param name="Stem">How the fields of <see cref="AttrsLevel"/> call it.</param>
    private sealed record Ladder(string Key, string Stem, Func<AttributeLevelConfig, (int Value, string Cost, int Highest)> At);
}
