namespace Kestrune.Engine;

/// <summary>Settings of one child towards the row or column that arranges it.</summary>
public sealed class LayoutItem : Component
{
    /// <summary>Share of the space that the others leave.</summary>
    public float Grow { get; set { field = value; Transform.NotifyLayout(); } }

    /// <summary>Stays where it is.</summary>
    public bool Ignore { get; set { field = value; Transform.NotifyLayout(); } }

    /// <summary>Its place stays empty while it is hidden, so that no neighbour moves under the finger.</summary>
    public bool KeepsPlace { get; set { field = value; Transform.NotifyLayout(); } }
}
