namespace Kestrune.Server;

/// <summary>The refusals that only the rules of the necklaces have.</summary>
internal enum NecklaceTip
{
    IsWorn = 23001,
}
