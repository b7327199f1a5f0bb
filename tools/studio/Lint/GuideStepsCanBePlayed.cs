using System.Text.RegularExpressions;

namespace Kestrune.Studio;

/// <summary>
/// The tutorial's steps form chains, and their views and targets exist. In the game such a fault shows nothing: the step is passed.
/// </summary>
internal sealed partial class GuideStepsCanBePlayed : Check
{
    private readonly ClientCode _code = new();

    public override IEnumerable<string> Faults(Content content) =>
        from row in content.Pack.Rows
        let fault = row.Config switch
        {
            GuideConfig step => ChainFault(step) ?? StepFault(step, content),
            GuideUnlockConfig unlock when GuideConfigTable.Ins.GetGuideIdByGroup(unlock.TypeId) == 0 => "the group has no steps",
            _ => null,
        }
        where fault != null
        select $"{Content.Place(row)}: {fault}";

    private static string? ChainFault(GuideConfig step)
    {
        int next = GuideConfigTable.Ins.Rows.SkipWhile(row => row.TypeId != step.TypeId).Skip(1)
            .FirstOrDefault(row => row.GuideGroup == step.GuideGroup)?.TypeId ?? 0;
        return step.NextId == next ? null : $"NextId should be {next}, by the order of its group's rows";
    }

    private string? StepFault(GuideConfig step, Content content)
    {
        if (Views.Named(step.UIName ?? "") is not { } view) return $"no view is called {step.UIName}";
        return step.Kind() switch
        {
            GuideStepKind.Dialog when step.Text == null || step.TextPosition?.Split('_').Length != 2 =>
                "a dialog wants Text and TextPosition",
            GuideStepKind.Operation when !GuideOperations.Knows(step.Component!) => $"there is no operation {step.Component}",
            GuideStepKind.Path or GuideStepKind.Flag when !HasTarget(view, step.Component!, content) =>
                $"{view.Name} has no {step.Component}",
            var kind => Enum.IsDefined(kind) ? null : $"there is no GetType {step.GetType}",
        };
    }

    /// <summary>Flags that a view answers, and names that it gives its rows, stand in its code; the rest in its template.</summary>
    private bool HasTarget(Type view, string path, Content content)
    {
        if (!content.AllTemplates.TryGetValue(Views.New(view).GetResKey(), out Template? template)) return false;
        string[] code = [.. _code.Around([view, view.BaseType!])];
        string rest = string.Join('/', path.Split('/').SkipWhile(name => code.Any(file => file.Contains($"\"{name}\""))));
        // Of rows that come from data, the template has the first.
        rest = Numbered().Replace(rest, step => HasRows(step.Groups[1].Value) ? step.Groups[1].Value : step.Value);
        return rest.Length == 0 || GuidePath.Find(content.Make(template).Transform, rest).Any();
    }

    private bool HasRows(string name) =>
        _code.All.Any(file => file.Contains($"{name}.ShowRows(") || file.Contains($"{name}[0].ShowRows("));

    [GeneratedRegex(@"(\w+)\[\d+\]")]
    private static partial Regex Numbered();
}
