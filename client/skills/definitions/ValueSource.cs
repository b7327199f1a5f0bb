namespace Kestrune.Skill.SkillSystem;

public enum ValueSourceType { FixedValue, ConfigArg }

public enum ValueArgType { Arg_0, Arg_1, Arg_2, Arg_3, Arg_4 }

/// <summary>
/// A number that is written in the document or comes from the skill's level, so that one document serves all levels.
/// </summary>
public sealed class ValueSource()
{
    public ValueSourceType Type { get; set; }
    public ValueArgType Arg { get; set; }
    public int Value { get; set; } = PerTenThousand.One;

    public ValueSource(ValueSourceType type, ValueArgType arg) : this() => (Type, Arg, Value) = (type, arg, 0);

    /// <summary>What a member is worth that its document leaves out. An empty element is 10000.</summary>
    public static ValueSource Zero => new() { Value = 0 };

    public static ValueSource Of(ValueArgType arg) => new(ValueSourceType.ConfigArg, arg);

    public int GetValue(SkillEntity? skill) => Type == ValueSourceType.FixedValue || skill == null ? Value : Arg switch
    {
        ValueArgType.Arg_0 => skill.Arg0 + skill.ArgBonus_0,
        ValueArgType.Arg_1 => skill.Arg1 + skill.ArgBonus_1,
        ValueArgType.Arg_2 => skill.Arg2 + skill.ArgBonus_2,
        ValueArgType.Arg_3 => skill.Arg3 + skill.ArgBonus_3,
        ValueArgType.Arg_4 => skill.Arg4,
        _ => Value,
    };

    /// <summary>As seconds, a speed or a share: 15000 is 1.5.</summary>
    public float GetFloat(SkillEntity? skill) => GetValue(skill) / (float)PerTenThousand.One;

    /// <summary>As whole times: 29999 is 2.</summary>
    public int GetCount(SkillEntity? skill) => GetValue(skill) / PerTenThousand.One;
}
