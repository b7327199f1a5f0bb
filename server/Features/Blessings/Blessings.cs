/*
 * Stores the state that BlessingRules reads and changes, one entry for each blessing id.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The level of each blessing, and when it ends.</summary>
internal sealed class Blessings : IPart
{
    public static string Key => "Blessings";

    public Dictionary<int, Blessing> ById = [];

    public Blessing Of(int id) => ById.GetOrNew(id);

    public sealed class Blessing
    {
        public int Level = 1;
        /// <summary>
        /// Uses since the last level-up; it restarts at 0 with each new level.
        /// </summary>
        public int Exp;
        public int EndTime;
        public int FreeUses;

        public BlessingDto ToMessage(int id) =>
            new() { ConfigId = id, Lv = Level, Exp = Exp, ExpireTime = EndTime, FreeCount = FreeUses };
    }
}
