using System.Collections;
using System.Globalization;
using System.Text.RegularExpressions;
using Kestrune.Pack;

namespace Kestrune.Studio;

/// <summary>
/// In the lists that people write, a text tells the numbers of its own row: after a change of one of them a player would read what
/// no longer holds.
/// </summary>
internal sealed partial class NumbersAgree : Check
{
    public override IEnumerable<string> Faults(Content content) =>
        from cell in content.Cells()
        where cell.Row.File.EndsWith(".txt", StringComparison.Ordinal)
        let fault = FaultIn(cell.Row.Config, cell.Field, cell.Text)
        where fault != null
        select $"{Content.Place(cell.Row)} {cell.Field}: {fault}";

    private static string? FaultIn(IConfig row, string field, string text) => (row, field) switch
    {
        (ModuleConfig module, nameof(ModuleConfig.UnlockDesc)) => Opening(new ModuleGate(module.Condition)) is { } due && due != text
            ? $"its Condition says {due}" : null,
        (HeroDiaryQuestConfig quest, nameof(HeroDiaryQuestConfig.QuestDescription)) when quest.CompleteId == $"{(int)Goal.StageCleared}" =>
            LabelOf(int.Parse(quest.CompleteCondition!)) is var label && !text.Contains($"通过{label}关") ? $"its stage is {label}" : null,
        (RankingMatchShopItemConfig goods, nameof(RankingMatchShopItemConfig.NumText)) =>
            PairText.First(goods.Item).Count is var count && text != $"{count}" ? $"its Item has {count}" : null,
        // These tell of the game, not of their row; the tag of a pack weighs it against the diamonds.
        (ItemConfig or HelpInfoConfig or GuideConfig, _) or (_, nameof(GiftShopConfig.ValueTag)) => null,
        _ => Han().IsMatch(text) ? Strange(row, field, text) : null,
    };

    private static string? Opening(ModuleGate gate) => gate.Types[0] switch
    {
        ConditionTypes.HasQuest => $"完成主线任务{gate.Values[0] - 1}后开启",
        ConditionTypes.PassStage => $"通过{LabelOf(gate.Values[0])}后开启",
        _ => null,
    };

    private static string LabelOf(int stage) => MainStageConfigTable.Ins.Rows.First(wave => wave.StageId == stage).StageName.Split(' ')[0];

    /// <summary>A number of the text that no other field has, not even as hundredths.</summary>
    private static string? Strange(IConfig row, string field, string text)
    {
        HashSet<double> known = [.. row.GetType().GetFields().Where(other => other.Name != field)
            .Select(other => other.GetValue(row)).SelectMany(value => Numbers(value is IList list ? string.Join(' ', list.Cast<object>()) : $"{value}"))];
        foreach (double number in Numbers(Token().Replace(text, "")))
            if (!known.Contains(number) && !known.Contains(100 * number)) return $"no other field has the {number}";
        return null;
    }

    private static IEnumerable<double> Numbers(string text) =>
        Number().Matches(text).Select(number => double.Parse(number.Value, CultureInfo.InvariantCulture));

    [GeneratedRegex(@"\p{IsCJKUnifiedIdeographs}")]
    private static partial Regex Han();

    [GeneratedRegex(@"<[^>]*>|\[[VP]\d\]")]
    private static partial Regex Token();

    [GeneratedRegex(@"\d+(\.\d+)?")]
    private static partial Regex Number();
}
