using Kestrune.GamePlay;
using Kestrune.Protocol;

namespace Kestrune.Studio;

/// <summary>Plays one wave of the campaign, in a window to watch or hidden for pictures.</summary>
internal static class FightCommand
{
    public const string Usage = "fight STAGE WAVE [out.png SECONDS...]   a wave of the campaign, such as 7 5";

    private static readonly int[] Companions = [40001, 40002, 40003, 40004, 40005];

    public static int Run(Arguments arguments)
    {
        if (arguments.Words is not [var stage, var wave, ..] words || words.Count == 3) throw new UsageException(Usage);
        if (words.Count == 2)
        {
            Rehearsal.Watch("fight", Begin);
            return 0;
        }

        using var photographer = new Photographer(Rehearsal.Size);
        Begin();
        float now = 0;
        foreach (float moment in words.Skip(3).Select(Arguments.Number<float>))
        {
            Rehearsal.Play(moment - now);
            now = moment;
            photographer.Save(words.Count == 4 ? words[2] : $"{Path.ChangeExtension(words[2], null)}-{moment}.png");
        }
        return 0;

        void Begin()
        {
            int stageId = MainStageMgr.firstStageId + Arguments.Number<int>(stage) - 1;
            Rehearsal.Begin(new PracticeMode(stageId, Arguments.Number<int>(wave)), MatchFor(stageId), Companions);
        }
    }

    /// <summary>A hero who is to the stage's first enemy what a new one is to that of the first stage.</summary>
    private static AttrSet MatchFor(int stageId)
    {
        ConfigMgr.LoadBuilt();
        MainStageEnemyConfig enemy = FirstEnemy(stageId), first = FirstEnemy(MainStageMgr.firstStageId);
        double attack = double.Parse(enemy.HP) / double.Parse(first.HP);
        double health = double.Parse(enemy.Attack) / double.Parse(first.Attack);
        return new AttrSet
        {
            Attack = (long)(10 * attack), Hp = (long)(100 * health), RestoreHp = (long)(20 * health),
            AtkSpeed = 15000, CritRate = 2000, CritDmgPercent = 15000,
        };
    }

    private static MainStageEnemyConfig FirstEnemy(int stageId) => MainStageEnemyConfigTable.Ins.Find(
        MainStageConfigTable.Ins.Find(stageId, 1)?.EnemyList[0] ?? throw new UsageException("the campaign has no such stage"))!;
}
