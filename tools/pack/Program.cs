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

File.WriteAllBytes(args[1], builder.Build().ToBytes());
return 0;
