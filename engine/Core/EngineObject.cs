using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Engine;

/// <summary>What can be destroyed: game objects and their components.</summary>
public abstract class EngineObject
{
    internal bool IsDestroyed;

    /// <summary>A component goes with its object, from the moment in which that is destroyed.</summary>
    internal virtual bool IsGone => IsDestroyed;
}

public static class EngineObjectExtensions
{
    /// <summary>
    /// True only for a living object. Late answers meet closed windows all the time, so whoever kept a reference
    /// across frames asks this instead of comparing with null.
    /// </summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? it) => it is { IsGone: false };
}
