using System.Text.Json.Nodes;

namespace Kestrune.Server;

/// <summary>A player's star mine.</summary>
internal sealed class StarMine : IPart
{
    public static string Key => "StarMine";

    public static Action<JsonObject>[] Upgrades => [mine =>
    {
        foreach (var (_, star) in mine["Stars"]?.AsObject() ?? [])
        {
            FinerUnits.Refine(star, nameof(Star.Speed));
            FinerUnits.Refine(star, nameof(Star.Stored));
        }
    }];

    public int Level = 1;
    public int Exp;

    /// <summary>Both 0 without a speed-up. While they are set, every run counts in halved periods.</summary>
    public int SpeedUpStart, SpeedUpFinish;

    /// <summary>Those that were opened.</summary>
    public Dictionary<int, Star> Stars = [];

    public sealed class Star
    {
        public int Level;
        public int Hero;
        public int Start;
        public long Speed;   // of the running run; kept, so that a hero who grows is not paid for his past anew
        public long Stored;
        public int Exp;      // earned with what is stored
    }
}
