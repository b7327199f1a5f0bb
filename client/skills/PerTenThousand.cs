using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>The whole numbers of documents and level rows: 10000 is one second, one time or 100 %.</summary>
public static class PerTenThousand
{
    public const int One = 10000;

    /// <summary>Multiplies first and then cuts off, so the order of several factors counts.</summary>
    public static BigInteger Times(this BigInteger amount, long rate) => rate == One ? amount : amount * rate / One;
}
