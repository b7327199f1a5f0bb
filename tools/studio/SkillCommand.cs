/*
 * Shows skills at work in a practice fight, either live in a window or as a sheet with one row for
 * each cast. Both ways call Begin to start the fight and Wear to equip the skills. The window then
 * switches automatic casting on, while the pictures are made by deploying the skills, filming them
 * and taking them off again. Sparring supplies the wave, and its EnterGameMode is run again for
 * each row of pictures.
 */
using System.Numerics;
using Kestrune.GameEvent;
using Kestrune.GamePlay;
using Kestrune.Protocol;
using Kestrune.Skill.SkillSystem;

namespace Kestrune.Studio;

/// <summary>
/// Plays skills against a wave that never falls: on automatic in a window, or each cast once for a row of pictures.
/// </summary>
internal static class SkillCommand
{
    public const string Usage = "skill ID,ID... [out.png [SECONDS...]] [--boss] [--together] [--stage N]   skills against a wave";

    /// <summary>
    /// Seconds played before a cast, once the wave has been spawned, and after the skills have been
    /// taken off.
    /// </summary>
    private const float WalkingUp = 5, Fading = 9;

    /// <summary>When the pictures are taken unless the caller says, as parts of the time that the skill is at work.</summary>
    private static readonly float[] Moments = [0.15f, 0.35f, 0.6f, 0.85f, 1.05f];

    public static int Run(Arguments arguments)
    {
        bool boss = arguments.Flag("--boss"), together = arguments.Flag("--together");
        // Stages are counted from 1 on the command line, so the default of 5 becomes firstStageId
        // + 4.
        var mode = new Sparring(MainStageMgr.firstStageId + arguments.Option("--stage", 5) - 1, boss);
        if (arguments.Words is not [var ids, ..] words) throw new UsageException(Usage);
        int[] skills = [.. ids.Split(',').Select(Arguments.Number<int>)];
        float[] seconds = [.. words.Skip(2).Select(Arguments.Number<float>)];
        // The ids alone open the window; a second word is the file for the pictures. Without
        // --together "3,4" makes the two rows [3] and [4], with it the single row [3, 4].
        if (words.Count == 1) Watch(mode, skills);
        else Photograph(mode, together ? [skills] : [.. skills.Chunk(1)], seconds, words[1]);
        return 0;
    }

    /// <summary>
    /// The fight begins inside the callback because Rehearsal.Watch first hands the window's draw
    /// and audio devices to the game.
    /// </summary>
    private static void Watch(Sparring mode, int[] skills) => Rehearsal.Watch("skill", () =>
    {
        Begin(mode);
        Wear(skills);
        EventDispatcher.TriggerEvent(EventID.SKILL_AUTO_STATE, true);
    });

    private static void Photograph(Sparring mode, int[][] rows, float[] seconds, string file)
    {
        using var photographer = new Photographer(Rehearsal.Size);
        int columns = seconds.Length > 0 ? seconds.Length : Moments.Length;
        using var strip = new Filmstrip(photographer, columns, rows.Length);
        Begin(mode);
        foreach (int[] skills in rows)
        {
            // Spawns a wave, moves to the stage's scene and resets the hero's health, so a row
            // does not start from the damage of the one before.
            mode.EnterGameMode();
            Rehearsal.Play(WalkingUp);
            float atWork = Wear(skills);
            // Deploys only what the hero's skill component really holds after Wear.
            foreach (int id in skills.Where(GameRules.player!.heroEntity!.skillComp!.ContainsSkill))
                EventDispatcher.TriggerEvent(EventID.SKILL_ONCLICK_DEPLOY, id);
            // Seconds from the caller are used as they are, while Moments are scaled: for a skill
            // at work for 2 seconds they give 0.3, 0.7, 1.2, 1.7 and 2.1, the last just after its
            // end.
            strip.Film(seconds.Length > 0 ? seconds : Moments.Select(part => part * atWork));
            // The skills come off before the wait, so that what is left of them can fade before
            // the next row.
            foreach (int id in skills) EventDispatcher.TriggerEvent(EventID.SKILL_DISBOARD, id);
            Rehearsal.Play(Fading);
        }
        strip.Save(file);
    }

    private static void Begin(Sparring mode)
    {
        var attributes = new AttrSet { Attack = 100, Hp = 1_000_000_000, AtkSpeed = 10000, CritDmgPercent = 15000 };
        Rehearsal.Begin(mode, attributes, companions: [40001, 40002]);
        UIRoot.CloseSingleUI<MainQuestUIView>(true);
    }

    /// <summary>Puts skills on, ready to be cast. Answers with the seconds for which the longest is at work.</summary>
    private static float Wear(int[] skills)
    {
        float longest = 0;
        foreach (int id in skills)
        {
            // An unknown id stops the command here, before it is equipped.
            SkillConfigData skill = SkillLogicConfig.Ins.GetConfigItemById(id) ?? throw new UsageException($"there is no skill {id}");
            longest = MathF.Max(longest, skill.SpellTime);
            EventDispatcher.TriggerEvent(EventID.SKILL_EQUIP, id, 1);
        }
        // Stands after the loop so that the reset reaches all the skills just equipped.
        GameRules.player!.heroEntity!.skillComp!.OnReset();
        return longest;
    }

    /// <summary>The last wave or the boss of a stage, with more health than anybody can take.</summary>
    private sealed class Sparring(int stageId, bool boss) : GameModeBase
    {
        /// <summary>
        /// The wave right before the boss counts as the last ordinary one.
        /// </summary>
        private const int BossWave = MainStageConfigTable.BossRound, LastWave = BossWave - 1;

        public override void EnterGameMode()
        {
            base.EnterGameMode();
            MainStageConfig row = MainStageConfigTable.Ins.Find(stageId, boss ? BossWave : LastWave)!;
            HeroEntity hero = GameRules.player!.heroEntity!;
            GameRules.Scene?.ChangeLevel(row.SceneRsc, SceneEntity.TileWidth, null);
            GameRules.ActiveAllPartner(true);
            GameRules.Camera!.NeedFollow = true;
            hero.attackComp?.StopAttack();
            hero.ResetHealth();
            foreach (int slot in SpawnWave(row.EnemyList))
            {
                Combat enemy = UnitManager.GetUnit(slot)!;
                // Raised before ResetHealth, so that the reset works with the new value.
                enemy.attrComp.GetAttributeById(AttrId.Hp)!.SetBigValue(long.MaxValue);
                enemy.ResetHealth();
            }
        }

        /// <summary>
        /// Only shows the number over the victim; the base method is not called.
        /// </summary>
        public override void OnUnitTakeDamage(Combat attacker, Combat victim, BigInteger damage, bool isCrit) =>
            FlyHPManager.ShowFlyHP(victim, damage, isCrit);
    }
}
