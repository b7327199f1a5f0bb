/*
 * Sets up waves of the campaign and either shows one or photographs many. Run combines stages,
 * heroes and parties into takes, which start nothing until Begin is called. With no picture named,
 * the first take is watched in a window; otherwise each take is begun, filmed at the given seconds
 * and ended, and adds a row to one picture.
 */
using Kestrune.GamePlay;
using Kestrune.Protocol;

namespace Kestrune.Studio;

/// <summary>Plays waves of the campaign: one in a window, or a row of pictures for each stage, hero and party.</summary>
internal static class FightCommand
{
    public const string Usage = """
        fight STAGE,... WAVE [out.png SECONDS...] [--heroes ID,...] [--companions ID,...]   a wave of the campaign, such as 7 5;
              a row of pictures for each stage, each hero, and every five companions
        """;

    private const int PartySize = 5;

    public static int Run(Arguments arguments)
    {
        // Comes first, because the usual hero is read from a table.
        ConfigMgr.LoadBuilt();
        int[] heroes = Ids(arguments.Option("--heroes") ?? $"{InitConfigTable.Ins.GetInitHero()}");
        int[] companions = Ids(arguments.Option("--companions") ?? "40001,40002,40003,40004,40005");
        // Two words mean a window, four or more a picture with its seconds. Three would be a
        // picture without a moment to show, and are refused.
        if (arguments.Words is not [var stages, var wave, ..] words || words.Count == 3) throw new UsageException(Usage);
        // Two stages, one hero and ten companions make 2 x 1 x 2 = 4 takes; a last party may be
        // smaller than five. Stage 1 is firstStageId itself.
        Take[] takes =
        [
            .. from stage in Ids(stages)
               from hero in heroes
               from party in companions.Chunk(PartySize)
               select new Take(MainStageMgr.firstStageId + stage - 1, Arguments.Number<int>(wave), hero, party),
        ];
        if (words.Count == 2) Rehearsal.Watch("fight", takes[0].Begin);
        else Photograph(takes, [.. words.Skip(3).Select(Arguments.Number<float>)], words[2]);
        return 0;
    }

    private static int[] Ids(string list) => [.. list.Split(',').Select(Arguments.Number<int>)];

    private static void Photograph(Take[] takes, float[] seconds, string file)
    {
        using var photographer = new Photographer(Rehearsal.Size);
        using var strip = new Filmstrip(photographer, seconds.Length, takes.Length);
        foreach (Take take in takes)
        {
            take.Begin();
            strip.Film(seconds);
            Rehearsal.End();
        }
        strip.Save(file);
    }

    /// <summary>A hero who is to the stage's first enemy what a new one is to that of the first stage.</summary>
    private static AttrSet MatchFor(int stageId)
    {
        MainStageEnemyConfig enemy = FirstEnemy(stageId), first = FirstEnemy(MainStageMgr.firstStageId);
        // The ratios cross over: the enemy's HP sets the hero's attack, and its attack the hero's
        // health. An enemy with three times the HP of the first gives an attack of 30 instead of
        // 10.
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

    private sealed record Take(int StageId, int Wave, int Hero, int[] Party)
    {
        public void Begin() => Rehearsal.Begin(new PracticeMode(StageId, Wave), MatchFor(StageId), Party, Hero);
    }
}
