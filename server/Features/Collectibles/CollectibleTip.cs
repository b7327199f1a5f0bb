namespace Kestrune.Server;

/// <summary>The refusals that only the rules of the collectibles have.</summary>
internal enum CollectibleTip
{
    NotAtTop = 21001,
    BestThereIs = 21002,
    NothingToGrow = 21003,
    WornElsewhere = 21004,
    NotWorn = 21005,
    WornAlready = 21006,
}
