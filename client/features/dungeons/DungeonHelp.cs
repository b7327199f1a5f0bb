/*
 * Puts together the help text of a dungeon: the ticket rule that all share, then the rules of its
 * own.
 */
namespace Kestrune.Client;

/// <summary>The rules behind the help button of a dungeon's window.</summary>
internal static class DungeonHelp
{
    private const string Tickets = "每次挑战消耗一张门票，每天补满；门票用完后可以看广告入场。";

    /// <summary>
    /// The bar separates the rules, so none of them may contain one. The zombie's text has four
    /// parts: the ticket rule and three of its own.
    /// </summary>
    public static string Of(int dungeonId) => string.Join('|', [Tickets, .. OwnRules(dungeonId)]);

    private static string[] OwnRules(int dungeonId) => dungeonId switch
    {
        DungeonConfigTable.Zombie =>
        [
            "丧尸之王不会倒下：每打空一次体力，他就升一级。",
            "时间用完或英雄倒下时，按打到的等级发放奖励；中途撤退没有奖励。",
            "俱乐部会员可以按最高记录扫荡。",
        ],
        DungeonConfigTable.Hero =>
        [
            "最多9名英雄轮流上场，闯过15层；到达第15层即可挑战下一难度。",
            "无论在第几层结束都能获得项链，难度越高，项链的等级越高。",
            "俱乐部会员的项链高3级，还可以扫荡已通关的难度：不用战斗，只选属性。",
        ],
        _ => ["在时限内通关才有奖励，失败或撤退不返还门票。", "俱乐部会员可以扫荡已通关的最高难度。"],
    };
}
