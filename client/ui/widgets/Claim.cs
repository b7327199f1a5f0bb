namespace Kestrune.Client;

/// <summary>On a button that only hands over a reward. Whoever claims one after the other at one spot, as the rows move up, means it.</summary>
public sealed class Claim : Component, ICostsNothing;
