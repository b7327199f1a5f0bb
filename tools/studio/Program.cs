/*
 * Picks the command named by the first argument, runs it and returns its exit code to the shell.
 * The remaining arguments go to the command in one Arguments object. Exceptions that a user can
 * act on are reduced to their message and code 1, while others pass through with their stack
 * trace.
 */
using Kestrune.Studio;

try
{
    // One class a command; each gets the arguments after its name and returns the exit code.
    var arguments = new Arguments(args.Skip(1));
    // Without any arguments FirstOrDefault gives null, which falls to the last arm like an unknown
    // name.
    return args.FirstOrDefault() switch
    {
        "sheet" => SheetCommand.Run(arguments),
        "figures" => FiguresCommand.Run(arguments),
        "film" => FilmCommand.Run(arguments),
        "trim" => TrimCommand.Run(arguments),
        "view" => ViewCommand.Run(arguments),
        "views" => ViewsCommand.Run(arguments),
        "play" => PlayCommand.Run(arguments),
        "lint" => LintCommand.Run(),
        "fight" => FightCommand.Run(arguments),
        "skill" => SkillCommand.Run(arguments),
        "document" => DocumentCommand.Run(arguments),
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
    // Written to the error stream, so it does not mix with output that a caller reads or pipes.
    Console.Error.WriteLine($"""
        Usage: studio COMMAND ...
          {SheetCommand.Usage}
          {FiguresCommand.Usage}
          {FilmCommand.Usage}
          {TrimCommand.Usage}
          {ViewCommand.Usage}
          {ViewsCommand.Usage}
          {PlayCommand.Usage}
          {LintCommand.Usage}
          {FightCommand.Usage}
          {SkillCommand.Usage}
          {DocumentCommand.Usage}
        """);
    // Differs from the 1 of a command that failed, so a script can tell that no command was run.
    return 2;
}
