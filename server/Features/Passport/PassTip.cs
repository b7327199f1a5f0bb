namespace Kestrune.Server;

/// <summary>The refusals that only the rules of the battle pass have.</summary>
internal enum PassTip
{
    NotBought = 8001,
}
