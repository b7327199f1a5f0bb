// Usage: Kestrune.Sound SOURCE_FOLDER OUTPUT_FOLDER
// Makes a WAV file of every effect and score whose source changed since the last run.
using Kestrune.Sound;

if (args.Length < 2)
{
    Console.Error.WriteLine("Usage: Kestrune.Sound SOURCE_FOLDER OUTPUT_FOLDER");
    return 2;
}
try
{
    SoundBuild.Run(args[0], args[1]);
    return 0;
}
catch (SourceError error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
