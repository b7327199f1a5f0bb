using Kestrune.Driver;
using Kestrune.Engine;
using Kestrune.Studio;

try
{
    // One class a command; each gets the arguments after its name and returns the exit code.
    return args.FirstOrDefault() switch
    {
        "sheet" => SheetCommand.Run(args[1..]),
        "figures" => FigureCommands.Cast(args[1..]),
        "film" => FigureCommands.Film(args[1..]),
        "trim" => FigureCommands.Trim(args[1..]),
        "view" => ViewCommand.Run(new Arguments(args[1..])),
        "views" => ViewsCommand.Run(new Arguments(args[1..])),
        "play" => PlayCommand.Run(new Arguments(args[1..])),
        "lint" => LintCommand.Run(),
        "fight" => FightCommand.Run(args[1..]),
        "skill" => SkillCommand.Run(new Arguments(args[1..])),
        _ => Usage(),
    };
}
catch (Exception e) when (e is UsageException or DriverException or TemplateException or NoDisplayException)
{
    Console.Error.WriteLine(e.Message);
    if (e is NoDisplayException) Console.Error.WriteLine("A virtual one will do: xvfb-run -a -s '-screen 0 1280x1800x24' ...");
    return 1;
}

static int Usage()
{
    Console.Error.WriteLine($"""
        Usage: studio COMMAND ...
          {SheetCommand.Usage}
          {FigureCommands.CastUsage}
          {FigureCommands.FilmUsage}
          {FigureCommands.TrimUsage}
          {ViewCommand.Usage}
          {ViewsCommand.Usage}
          {PlayCommand.Usage}
          {LintCommand.Usage}
          {FightCommand.Usage}
          {SkillCommand.Usage}
        """);
    return 2;
}
