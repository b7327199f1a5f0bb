using Kestrune.Pack;

namespace Kestrune.Studio;

/// <summary>What the build would refuse: cells that can't be read, keys that come twice, references to nothing.</summary>
internal sealed class TablesCanBePacked : Check
{
    public override IEnumerable<string> Faults(Content content)
    {
        foreach (Fault fault in content.Pack.Faults.Order())
            yield return $"{Path.GetRelativePath(ContentFolder.Sources, fault.File)}:{fault.Line}  {fault.Text}";

        // Ladders are code, and lint has only the rows of its last build.
        DateTime built = File.GetLastWriteTimeUtc(typeof(PackBuilder).Assembly.Location);
        foreach (string file in Directory.EnumerateFiles(Content.TableFolder, "*.cs", SearchOption.AllDirectories))
            if (File.GetLastWriteTimeUtc(file) > built)
                yield return $"{Path.GetRelativePath(ContentFolder.Sources, file)}  is newer than the studio: build that again";
    }
}
