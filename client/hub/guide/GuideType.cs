namespace Kestrune.Client;

/// <summary>The shape of the hole around the guide's target.</summary>
public enum GuideType { Rect, Circle }
