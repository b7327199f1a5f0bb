namespace Kestrune.Server;

/// <summary>The refusals that only the rules of the gift codes have.</summary>
internal enum RedeemTip
{
    CodeUnknown = 203,
    CodeUsed = 205,
}
