using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>What the tables say about an owned necklace.</summary>
public static class NecklaceNumbers
{
    extension(NecklaceObj necklace)
    {
        public int Grade => ItemConfigTable.Ins.GetQuality(necklace.ConfigId);

        /// <summary>Attack and health follow level and strengthening together; the skill follows the level alone.</summary>
        public int TableLevel => necklace.Level + necklace.StrengthenLevel;

        public int AtkPercent => NecklacelevelConfigTable.Ins.GetAttrVal1(necklace.Grade, necklace.TableLevel);
        public int SkillId => NecklaceSkillConfigTable.Ins.GetSkillId(necklace.ConfigId, necklace.Level);
        public int SkillDamage => NecklaceSkillConfigTable.Ins.GetSkillDamage(necklace.ConfigId, necklace.Level);
        public bool IsAtTop => NecklacePowderConfigTable.Ins.IsMaxLevel(necklace.Grade, necklace.StrengthenLevel);
        public int StrengthCost => NecklacePowderConfigTable.Ins.GetStrengthCost(necklace.Grade, necklace.StrengthenLevel);
        public int Yield => NecklacePowderConfigTable.Ins.GetDecomposeReward(necklace.Grade, necklace.StrengthenLevel);
    }
}
