/*
 * Picks a run from the shape of the arguments and returns its result as the exit code of the
 * process.
 */
using Kestrune.Bot;

// A bad word or day count falls through to Usage, since "evening" and "month" do not parse as
// minutes either. After the minutes only the first further argument counts.
return args switch
{
    [] => FirstEvening.Check(Adverts.None),
    ["evening", var word] when Share(word) is { } share => FirstEvening.Check(share),
    ["month"] => Month.CheckBoth(),
    ["month", var word] when Share(word) is { } share => Month.Check(share),
    ["month", var word, var days] when Share(word) is { } share && int.TryParse(days, out int count) => Month.Show(share, count),
    [var minutes, .. var folder] when double.TryParse(minutes, out double count) => FirstEvening.Show(count, folder.FirstOrDefault()),
    _ => Usage(),
};

// Null stands for an unknown word, so the patterns above can test and unwrap it in one step.
static Adverts? Share(string word) => Enum.TryParse(word, ignoreCase: true, out Adverts share) ? share : null;

static int Usage()
{
    Console.Error.WriteLine("""
        dotnet run --project tools/bot -c Release -- ...
          (nothing)               the first evening of two hours, and whether it keeps its promises
          evening half|none       the same with half of the adverts, or with none
          MINUTES [FOLDER]        that long without a break; ./play --data FOLDER goes on from there
          month                   thirty days with half of the adverts and with none, and whether they keep their promises
          month half|none [DAYS]  one of the two; with DAYS so many, and only quests and faults are judged
        KESTRUNE_LUCK=N draws other luck.
        """);
    return 2;
}
