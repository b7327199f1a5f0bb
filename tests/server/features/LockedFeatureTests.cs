/*
 * Sends a table of requests that would strengthen the party as a player who has only just entered,
 * and expects the tip Locked for each. Codes and messages go through one connection in turn, so a
 * further locked feature needs only another row.
 */
using Google.Protobuf;

namespace Kestrune.Tests.Server;

public class LockedFeatureTests : RuleTest
{
    /// <summary>The client shows a lock; here somebody asks all the same.</summary>
    [Fact]
    public async Task What_grows_the_party_waits_for_its_module()
    {
        // The ids need not name anything the player owns, because the lock is expected to answer
        // before ownership or cost does.
        const int Any = 1;
        (Game Code, IMessage Request)[] requests =
        [
            (Game.HeroPuton, new C2SHeroPuton { ItemConfigId = Any }),
            (Game.EquipStrength, new C2SEquipStrength { ItemConfigId = Any }),
            (Game.CompanionStrength, new C2SCompanionStrength { ItemConfigId = Any }),
            (Game.SkillStrength, new C2SSkillStrength { ItemConfigId = Any }),
            (Game.CollectionUpgrade, new C2SCollectionUpgrade { Id = Any }),
            (Game.TalentCommonLevelUp, new C2SCommonTalentUp { TalentNodeId = Any }),
            (Game.TalentResetCommonNode, new C2SResetCommonTalents { TalentNodeId = Any }),
            (Game.TraitRefresh, new C2SRefreshTraits { LockHoles = { new int[5] } }),
            (Game.NecklaceWear, new C2SWearNecklace { NecklaceId = Any }),
            (Game.TreasureEquip, new C2SEquipTreasure { TreasureId = Any }),
            (Game.SuppliesEquip, new C2SEquipSupplies { SuppliesId = Any }),
            (Game.ResearchEntryLevelUp, new C2SResearchEntryUp { ResearchNodeId = Any }),
            (Game.BlessingReceive, new C2SBlessingReceive { ConfigId = BlessingListConfigTable.Strength }),
        ];
        await using TestClient client = await Enter();
        // The code stands on both sides of the comparison so that a failure names the request that
        // broke.
        foreach (var (code, request) in requests) Assert.Equal((code, (int)Tip.Locked), (code, await client.Refused(code, request)));
    }
}
