using Kestrune.Studio;

// One class a command; each gets the arguments after its name and returns the exit code.
return args.FirstOrDefault() switch
{
    "sheet" => SheetCommand.Run(args[1..]),
    _ => Usage(),
};

static int Usage()
{
    Console.Error.WriteLine($"""
        Usage: studio COMMAND ...
          {SheetCommand.Usage}
        """);
    return 2;
}
