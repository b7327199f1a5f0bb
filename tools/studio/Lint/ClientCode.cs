using System.Text.RegularExpressions;

namespace Kestrune.Studio;

/// <summary>The client's source files, for checks that ask what the code around a class mentions.</summary>
internal sealed partial class ClientCode
{
    private static readonly string Root = Path.GetFullPath(Path.Combine(ContentFolder.Sources, "..", "client"));

    private readonly Dictionary<string, string> _files =
        Directory.EnumerateFiles(Root, "*.cs", SearchOption.AllDirectories).ToDictionary(file => file, File.ReadAllText);

    private readonly ILookup<string, string> _folders;

    public ClientCode() => _folders = _files
        .SelectMany(file => ClassName().Matches(file.Value), (file, match) => (Name: match.Groups[1].Value, File: file.Key))
        .ToLookup(it => it.Name, it => Path.GetDirectoryName(it.File)!);

    public IEnumerable<string> All => _files.Values;

    /// <summary>The files in the folders in which these classes stand.</summary>
    public IEnumerable<string> Around(IEnumerable<Type> classes)
    {
        HashSet<string> folders = [.. classes.SelectMany(type => _folders[type.Name.Split('`')[0]])];
        return _files.Where(file => folders.Contains(Path.GetDirectoryName(file.Key)!)).Select(file => file.Value);
    }

    [GeneratedRegex(@"\bclass (\w+)")]
    private static partial Regex ClassName();
}
