namespace Kestrune.Sound;

/// <summary>A fault in a sound source, told in the form editors and the build turn into a link.</summary>
public sealed class SourceError(string file, int line, string fault) : Exception($"{file}({line}): error SND: {fault}");
