namespace Kestrune.Server;

/// <summary>The refusals that only the rules of the star mine have.</summary>
internal enum StarMineTip
{
    MineLevelTooLow = 52001,
    NotOpened = 52002,
    AlreadyThere = 52003,
    NobodyThere = 52004,
    NothingToGather = 52005,
}
