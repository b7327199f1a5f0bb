/*
 * Redeems one gift code in two spellings: blanks around it and the case of its letters make no new
 * code, so the second try fails.
 */
namespace Kestrune.Tests.Server;

public class RedeemRulesTests : RuleTest
{
    [Fact]
    public async Task A_gift_code_works_once_however_it_is_written()
    {
        await using var client = await Enter();
        Task<S2CRedeemCode> Redeem(string code) => client.Ask<S2CRedeemCode>(Game.PlayerRedeemCode, new C2SRedeemCode { Code = code });

        Assert.True((await Redeem(" kestrune ")).Success);
        Assert.NotEqual(0, client.Last<S2CUpdatePlayer>(Game.PlayerInfoUpdate).PlayerInfo.Diamond);
        Assert.False((await Redeem("KESTRUNE")).Success);
        // Quotes and operators are plain text here, and get the same answer as any failed code.
        Assert.False((await Redeem("' OR 1=1 --")).Success);
    }
}
