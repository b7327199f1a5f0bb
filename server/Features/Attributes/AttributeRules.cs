/*
 * Sells levels of eight attributes for coins and tells the client their levels, values and next
 * prices. The levels live in the player's AttributeLevels, while value, cost and highest level of
 * each step come from the Ladder table. PlayerInfo shows them all and LevelUp raises one; both
 * fill protobuf messages by field name through Set. IsAtTop decides both whether a purchase is
 * refused and whether the goal of buying levels is exhausted.
 */
using System.Numerics;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The player's own record, with the eight attributes that coins buy.</summary>
internal sealed class AttributeRules : Feature
{
    /// <summary>The key of each attribute, and how the fields of <see cref="AttrsLevel"/> call it.</summary>
    private static readonly (string Key, string Stem)[] Sold =
    [
        ("attack", "atk"), ("hp", "hp"), ("restoreHp", "restoreHp"), ("atkSpeed", "atkSpeed"), ("critRate", "critRate"),
        ("critDmgPercent", "critDamage"), ("doubleHitRate", "twoHitRate"), ("tripleHitRate", "triHitRate"),
    ];

    private static readonly (Goal, string)[] LevelGoals =
    [
        (Goal.AttackLevel, "attack"), (Goal.AttackSpeedLevel, "atkSpeed"), (Goal.HealthLevel, "hp"),
        (Goal.RegenerationLevel, "restoreHp"), (Goal.CriticalRateLevel, "critRate"),
    ];

    public AttributeRules(Rulebook rules) : base(rules)
    {
        AtLogin(PayBack);
        On<C2SPlayerInfo>(Game.GtPlayerInfo, PlayerInfo);
        On<C2SAttrLevelUp>(Game.CharacterAttrLevelUp, LevelUp, refused: request => new S2CAttrLevelUp { AttrKey = request.AttrKey });
        foreach (var (goal, key) in LevelGoals)
            Measures(goal, (player, _) => player.Get<AttributeLevels>().Of(key));
        Exhausts(Goal.AttributeLevelsBought, player => Sold.All(sold => IsAtTop(player.Get<AttributeLevels>(), sold.Key)));
    }

    private AttributeLevelConfigTable Ladder => Tables.Get<AttributeLevelConfigTable>();

    private static void PayBack(Player player)
    {
        var levels = player.Get<AttributeLevels>();
        player.Give(ItemId.Coin, levels.Owed);
        // Cleared once it is paid, or the next login would pay the same debt again.
        levels.Owed = 0;
    }

    private S2CPlayerInfo PlayerInfo(Player player, C2SPlayerInfo request)
    {
        var levels = new AttrsLevel { AttrSet = new AttrSet() };
        foreach (var (key, stem) in Sold)
        {
            // A stored level without a row of its own is shown as the last row's, but is not
            // changed in the player's data.
            int level = Ladder.FindOrLast(player.Get<AttributeLevels>().Of(key)).TypeId;
            var (value, cost, _) = Ladder.GetStep(key, level)!.Value;
            Set(levels, stem + "Level", level);
            Set(levels, stem + "UpCost", cost);
            Set(levels.AttrSet, key, value);
        }
        return new S2CPlayerInfo { PlayerInfo = player.Profile.ToMessage(player.Id), AttrsLevel = levels };
    }

    private S2CAttrLevelUp LevelUp(Player player, C2SAttrLevelUp request)
    {
        var levels = player.Get<AttributeLevels>();
        string key = request.AttrKey;
        int level = levels.Of(key);
        // This check comes first because IsAtTop also answers true for a key without a step, which
        // would give the wrong tip.
        var (_, cost, _) = Ladder.GetStep(key, level) ?? throw new Refusal(Tip.NotFulfilled);
        Refusal.Unless(!IsAtTop(levels, key), Tip.HighestLevel);
        Refusal.Unless(IsUnlocked(levels, key), Tip.Locked);

        // The cost is parsed only after IsAtTop has ruled out the NoNextLevel mark. The level
        // rises after the payment, so a throw from Pay leaves it as it was.
        player.Pay(ItemId.Coin, BigInteger.Parse(cost));
        levels.Levels[key] = ++level;
        player.Report(Goal.AttributeLevelsBought);

        var (value, nextCost, _) = Ladder.GetStep(key, level)!.Value;
        var reply = new S2CAttrLevelUp { AttrKey = key, NewLevel = level, NextLevelCost = nextCost, AddAttrs = new AttrSet() };
        Set(reply.AddAttrs, key, value);
        return reply;
    }

    private bool IsAtTop(AttributeLevels levels, string key) => Ladder.GetStep(key, levels.Of(key)) is not var (_, cost, highest)
        || levels.Of(key) >= highest || cost == AttributeLevelConfigTable.NoNextLevel;

    /// <summary>
    /// An attribute without an unlock rule is open. Under a rule of "hp" and 10, for example, it
    /// stays locked while hp is at 9.
    /// </summary>
    private bool IsUnlocked(AttributeLevels levels, string key) =>
        Constants.GetAttrUnlock(key) is not var (other, level) || levels.Of(other) >= level;

    /// <summary>
    /// The name must match the message's field exactly, so the stems in Sold depend on it. An Int64
    /// field accepts only a boxed long, hence the conversion.
    /// </summary>
    private static void Set(IMessage message, string fieldName, object value)
    {
        var field = message.Descriptor.FindFieldByName(fieldName);
        field.Accessor.SetValue(message, field.FieldType == FieldType.Int64 ? Convert.ToInt64(value) : value);
    }
}
