using Kestrune.Studio;

// One class a command; each gets the arguments after its name and returns the exit code.
return args.FirstOrDefault() switch
{
    "sheet" => SheetCommand.Run(args[1..]),
    "figures" => FigureCommands.Cast(args[1..]),
    "film" => FigureCommands.Film(args[1..]),
    "trim" => FigureCommands.Trim(args[1..]),
    "view" => ViewCommand.Run(args[1..]),
    "lint" => LintCommand.Run(),
    "fight" => FightCommand.Run(args[1..]),
    _ => Usage(),
};

static int Usage()
{
    Console.Error.WriteLine($"""
        Usage: studio COMMAND ...
          {SheetCommand.Usage}
          {FigureCommands.CastUsage}
          {FigureCommands.FilmUsage}
          {FigureCommands.TrimUsage}
          {ViewCommand.Usage}
          {LintCommand.Usage}
          {FightCommand.Usage}
        """);
    return 2;
}
