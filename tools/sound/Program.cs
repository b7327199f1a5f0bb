// Usage: Kestrune.Sound SOURCE_FOLDER OUTPUT_FOLDER
if (args.Length != 2) return 2;
Directory.CreateDirectory(args[1]);
File.WriteAllText(Path.Combine(args[1], "done"), "");
return 0;
