namespace Kestrune.Server;

/// <summary>The hero raid that a player is in the middle of.</summary>
internal sealed class Raids : IPart
{
    public static string Key => "Raids";

    public RaidRun? Run;

    /// <summary>Outlasts its run: a client that missed the answer reports again.</summary>
    public Verdict? Last;

    public sealed class RaidRun
    {
        public int StageId;
        public List<int> Team = [];
        public List<List<int>> Offers = [];  // the events of each layer
        public List<int> Taken = [];         // the event of each layer that was won
        public List<int> Replaced = [];      // offered on this layer before a refresh; a fight may have begun meanwhile
        public int Refreshes;                // on this layer
        public int Quality;
        public bool IsInterrupted;           // nothing has happened in it since the last login
    }

    /// <summary>A report and its answer, both as they were sent.</summary>
    public sealed record Verdict(byte[] Report, byte[] Answer);
}
