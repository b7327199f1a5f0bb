using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace Kestrune.Studio;

/// <summary>Every key that the client's code holds, in constants and elsewhere, names something that is there.</summary>
internal sealed class CodeKeysExist : Check
{
    public override IEnumerable<string> Faults(Content content)
    {
        using var file = new PEReader(File.OpenRead(typeof(UIRoot).Assembly.Location));
        MetadataReader reader = file.GetMetadataReader();
        for (UserStringHandle at = MetadataTokens.UserStringHandle(1); !at.IsNil; at = reader.GetNextHandle(at))
        {
            string key = reader.GetUserString(at);
            // One that a number or a name completes later is no whole key.
            bool isPart = key.EndsWith('/') || key.EndsWith('_') || key.Contains('[') != key.Contains(']') || key.Contains('{');
            if (Content.IsKey(key) && !isPart && !Content.Exists(key))
                yield return $"the client's code names {key}, which is not there";
        }
    }
}
