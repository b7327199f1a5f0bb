using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Kestrune.Server;

/// <summary>Parts as the store holds them. Reading is strict: an unknown field is a fault, not a fresh start.</summary>
internal static class PartJson
{
    private const string Version = "$version";

    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        RespectNullableAnnotations = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new BigIntegerText() },
    };

    private static readonly Lazy<Dictionary<string, Func<string, object>>> Readers = new(() => typeof(IPart).Assembly.GetTypes()
        .Where(type => type.IsClass && type.IsAssignableTo(typeof(IPart))).ToDictionary(
            type => (string)type.GetProperty(nameof(IPart.Key))!.GetValue(null)!,
            type => typeof(PartJson).GetMethod(nameof(Read))!.MakeGenericMethod(type).CreateDelegate<Func<string, object>>()));

    /// <summary>Whether a part's text fits its class. One that this version does not know has to be sound JSON.</summary>
    public static bool CanRead(string name, string json)
    {
        try
        {
            _ = Readers.Value.TryGetValue(name, out var read) ? read(json) : JsonNode.Parse(json);
            return true;
        }
        catch (Exception)
        {
            return false;
        }
    }

    public static string Write<T>(T part) where T : IPart
    {
        if (T.Upgrades.Length == 0) return JsonSerializer.Serialize(part, Options);

        var fields = JsonSerializer.SerializeToNode(part, Options)!;
        fields[Version] = T.Upgrades.Length;
        return fields.ToJsonString();
    }

    public static T Read<T>(string json) where T : IPart
    {
        if (T.Upgrades.Length == 0) return JsonSerializer.Deserialize<T>(json, Options) ?? throw new JsonException("it is null");

        var fields = JsonNode.Parse(json)!.AsObject();
        int version = fields.Remove(Version, out var number) ? (int)number! : 0;
        if (version > T.Upgrades.Length) throw new JsonException("a newer program wrote it");

        foreach (var upgrade in T.Upgrades.Skip(version))
            upgrade(fields);
        return fields.Deserialize<T>(Options)!;
    }

    /// <summary>The commonest step of an upgrade.</summary>
    public static void Rename(this JsonObject fields, string from, string to)
    {
        if (fields.Remove(from, out var value)) fields[to] = value;
    }

    private sealed class BigIntegerText : JsonConverter<BigInteger>
    {
        public override BigInteger Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            BigInteger.Parse(reader.GetString()!);

        public override void Write(Utf8JsonWriter writer, BigInteger value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.ToString());
    }
}
