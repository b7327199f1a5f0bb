using System.Numerics;

namespace Kestrune.Engine;

/// <summary>A widget that knows how large it would like to be.</summary>
public interface IPreferredSize
{
    /// <summary>The size its content wants when it may be this wide.</summary>
    Vector2 PreferredSize(float widthLimit);
}
