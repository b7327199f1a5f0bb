using MessagePack;

namespace Kestrune.Data;

/// <summary>The steps of the tutorial.</summary>
[MessagePackObject(true)]
public sealed class GuideConfig : IConfig
{
    public const int SavesEarly = 1;

    public int TypeId;
    [RefersTo<GuideConfig>] public int NextId;  // 0 ends the group
    [RefersTo<GuideUnlockConfig>] public int GuideGroup;
    public string? UIName;        // class of the view that the step waits for
    public new int GetType;       // target: 1 a path, 2 a flag asked of the view, 3 an operation, 4 none: wait for the feature
    public string? Component;     // that path, flag or operation
    public string? Text;          // what the dialog says, or the caption of a target
    public string? TextPosition;  // "x_y"
    public string? Character;
    public int Condition;         // 1: the group counts as finished here
    public int IsPause;  // nothing reads it: the fight rests during every group
    public int PasueTime;         // 1/100 s after which the step goes on by itself, 0 waits for a tap
    public int ShowFinger;  // nothing reads it: a hand shows wherever something is to be tapped

    public int GetKey() => TypeId;

    public GuideStepKind Kind() => string.IsNullOrEmpty(Component) ? GuideStepKind.Dialog : (GuideStepKind)GetType;
}

public enum GuideStepKind { Dialog = -1, Path = 1, Flag = 2, Operation = 3, Signal = 4 }

public sealed class GuideConfigTable : BaseConfigTable<GuideConfigTable, GuideConfig>
{
    /// <summary>The group's first step, or 0.</summary>
    public int GetGuideIdByGroup(int group) => Rows.FirstOrDefault(step => step.GuideGroup == group)?.TypeId ?? 0;
}
