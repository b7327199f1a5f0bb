using MessagePack;

namespace Kestrune.Data;

/// <summary>The config pack as it stands in its file: the tables' names and, for each, its rows still encoded.</summary>
[MessagePackObject]
public sealed class ConfigPack
{
    internal static readonly MessagePackSerializerOptions Options = MessagePackSerializerOptions.Standard;

    [Key(0)] public List<string> ClassNames = [];

    // One entry for each name; each row is a MessagePack document of its own, so a table is decoded only in its turn.
    [Key(1)] public List<List<byte[]>> DataBytes = [];

    public static ConfigPack Read(ReadOnlyMemory<byte> file) =>
        MessagePackSerializer.Deserialize<ConfigPack>(file, Options);

    /// <summary>The pack of the build. It stands in a folder "content" beside the program or beside a folder above it.</summary>
    public static ConfigPack ReadBuilt()
    {
        for (string? folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
            if (Path.Combine(folder, "content", "config.pack") is var file && File.Exists(file))
                return Read(File.ReadAllBytes(file));
        throw new FileNotFoundException("there is no content/config.pack beside the program");
    }

    public byte[] ToBytes() => MessagePackSerializer.Serialize(this, Options);

    /// <summary>Adds a table at the end.</summary>
    public void Add(string name, Type recordType, IEnumerable<IConfig> rows)
    {
        ClassNames.Add(name);
        DataBytes.Add([.. rows.Select(row => MessagePackSerializer.Serialize(recordType, row, Options))]);
    }
}
