namespace Kestrune.GamePlay;

/// <summary>Whom an AI drives.</summary>
public enum AITypes { Hero, Partner, Enemy, Summons, VirtualHero }
