using Kestrune.Pack;

if (args.Length != 2)
{
    Console.Error.WriteLine("usage: Kestrune.Pack SOURCE_FOLDER OUTPUT_FILE");
    return 2;
}

var builder = PackBuilder.Read(args[0]);
foreach (var fault in builder.Faults.Order())
    Console.Error.WriteLine(fault);
if (builder.Faults.Count > 0) return 1;

// What a full disk cuts short must not look newer than its sources, or the next build keeps it.
string fresh = args[1] + ".new";
File.WriteAllBytes(fresh, builder.Build().ToBytes());
File.Move(fresh, args[1], overwrite: true);
return 0;
