namespace Kestrune.Engine;

/// <summary>Where something lies in the room it is given, along one axis.</summary>
public enum Align { Start, Center, End, Stretch }
