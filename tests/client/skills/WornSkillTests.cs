/*
 * Puts a skill on by a request to the server, restarts the client and waits until the hero, with
 * the skill loaded again, releases it by himself.
 */
using Kestrune.Skill.SkillSystem;

namespace Kestrune.Tests.Client.Skills;

/// <summary>From the server's list to the campaign.</summary>
public sealed class WornSkillTests : GameTest
{
    private const int PeaKing = 70006;

    [Fact]
    public void A_skill_that_was_put_on_fights_in_the_campaign_after_a_restart()
    {
        EnterGame();
        OpenModule(ModuleId.Skills, ModuleId.FirstSkillSlot);
        Give(PeaKing, 1);
        SkillMgr.Ins.ReqSkillPuton(PeaKing, 0);
        Until("the hero has it", () => GameRules.player!.heroEntity!.skillComp!.ContainsSkill(PeaKing));
        Restart();

        // Read after Restart, so that the wait below watches the hero of the new session.
        SkillComponent skills = GameRules.player!.heroEntity!.skillComp!;
        skills.SetAuto(true);
        Until("the pea king spits", () => ProjectileManager.GetAllProjectileCount(UnitTypes.Summons) > 0);
        Assert.Equal(SkillState.Releasing, skills.GetEquipSkillById(PeaKing)!.State);
    }
}
