namespace Kestrune.Client;

/// <summary>Takes the pointer from what lies behind it, and shows nothing.</summary>
public sealed class TransparentRaycast : HitArea;
