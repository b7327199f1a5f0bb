namespace Kestrune.Client;

/// <summary>
/// On a button that only opens a window, hands over a reward or switches something. Whoever claims one after the other at one
/// spot, as the rows move up, means it.
/// </summary>
public sealed class CostsNothing : Component, ICostsNothing;
