// Usage: Kestrune.Pack SOURCE_FOLDER OUTPUT_FILE
if (args.Length != 2) return 2;
File.WriteAllText(args[1], "");
return 0;
