namespace Kestrune.Server;

/// <summary>The refusals that only the rules of the pit have.</summary>
internal enum PitTip
{
    NothingThere = 50001,
    Dark = 50002,
}
