namespace Kestrune.Engine;

/// <summary>A fault in a template, with the place where it is written.</summary>
public sealed class TemplateException(string file, int line, string message) : Exception($"{file}:{line}  {message}")
{
    public string File { get; } = file;
    public int Line { get; } = line;
}
