/*
 * Answers an integer comparison by one switch over the named way, with a on the left.
 */
namespace Kestrune.Skill.SkillSystem;

/// <summary>
/// The combined values are sums of single bits: NoEqual is 1 + 2, LessEqual 1 + 4.
/// </summary>
[Flags]
public enum ValueCompareType { Less = 1, Greater = 2, NoEqual = 3, Equal = 4, LessEqual = 5, GreaterEqual = 6 }

/// <summary>Compares two numbers in the way that a document names.</summary>
public static class ValueCompare
{
    /// <summary>
    /// Any other value, such as 0 or 7, gives false.
    /// </summary>
    public static bool Compare(int a, ValueCompareType compare, int b) => compare switch
    {
        ValueCompareType.Less => a < b,
        ValueCompareType.Greater => a > b,
        ValueCompareType.NoEqual => a != b,
        ValueCompareType.Equal => a == b,
        ValueCompareType.LessEqual => a <= b,
        ValueCompareType.GreaterEqual => a >= b,
        _ => false,
    };
}
