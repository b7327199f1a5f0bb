using System.Runtime.CompilerServices;

namespace Kestrune.Pack;

/// <summary>Marks a static method whose result are rows that follow a curve, such as levels and stages.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class LadderAttribute([CallerFilePath] string file = "", [CallerLineNumber] int line = 0) : Attribute
{
    public string File => file;
    public int Line => line;
}
