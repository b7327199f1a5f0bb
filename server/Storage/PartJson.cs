using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using System.Text.RegularExpressions;

namespace Kestrune.Server;

/// <summary>
/// Parts as the store holds them. A newer program may have stored fields that this one does not know: they are carried along, so
/// that nobody who goes back a version and forth again has lost them.
/// </summary>
internal static partial class PartJson
{
    private const string Version = "$version";

    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        RespectNullableAnnotations = true,
        Converters = { new BigIntegerText() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { CarryUnknown } },
    };

    /// <summary>For texts that no checksum vouches for: there an unknown field may be a damaged name.</summary>
    private static readonly JsonSerializerOptions Strict = new(Options)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver(),
    };

    /// <summary>The fields of each object that its class does not know.</summary>
    private static readonly ConditionalWeakTable<object, Dictionary<string, JsonElement>> Unknown = [];

    private static readonly Lazy<Dictionary<string, Kind>> Kinds = new(() => typeof(IPart).Assembly.GetTypes()
        .Where(type => type.IsClass && type.IsAssignableTo(typeof(IPart)))
        .Select(type => (Kind)typeof(PartJson).GetMethod(nameof(KindOf))!.MakeGenericMethod(type).Invoke(null, null)!)
        .ToDictionary(kind => kind.Key));

    /// <summary>Whether a part's text fits its class exactly. One that this version does not know has to be sound JSON.</summary>
    public static bool Fits(string name, string json) => CanRead(name, json, Strict);

    public static bool CanRead(string name, string json) => CanRead(name, json, Options);

    /// <summary>Whether a newer program has converted the part, so that this one would misread it.</summary>
    public static bool IsNewer(string name, string json) => Kinds.Value.TryGetValue(name, out var kind) && VersionOf(json) > kind.Version;

    public static Kind KindOf<T>() where T : IPart => new(T.Key, T.Upgrades.Length, (json, options) => Read<T>(json, options));

    public static string Write<T>(T part) where T : IPart
    {
        if (T.Upgrades.Length == 0) return JsonSerializer.Serialize(part, Options);

        var fields = JsonSerializer.SerializeToNode(part, Options)!;
        fields[Version] = T.Upgrades.Length;
        return fields.ToJsonString();
    }

    public static T Read<T>(string json) where T : IPart => Read<T>(json, Options);

    /// <summary>The commonest step of an upgrade.</summary>
    public static void Rename(this JsonObject fields, string from, string to)
    {
        if (fields.Remove(from, out var value)) fields[to] = value;
    }

    private static bool CanRead(string name, string json, JsonSerializerOptions options)
    {
        try
        {
            if (Kinds.Value.TryGetValue(name, out var kind)) kind.Read(json, options);
            else JsonNode.Parse(json);
            return true;
        }
        catch (Exception)
        {
            return false;
        }
    }

    private static T Read<T>(string json, JsonSerializerOptions options) where T : IPart
    {
        if (VersionOf(json) > T.Upgrades.Length) throw new JsonException("a newer program wrote it");
        if (T.Upgrades.Length == 0) return JsonSerializer.Deserialize<T>(json, options) ?? throw new JsonException("it is null");

        var fields = JsonNode.Parse(json)!.AsObject();
        int version = fields.Remove(Version, out var number) ? (int)number! : 0;
        foreach (var upgrade in T.Upgrades.Skip(version))
            upgrade(fields);
        return fields.Deserialize<T>(options)!;
    }

    private static int VersionOf(string json) =>
        StoredVersion().Match(json) is { Success: true } match ? int.Parse(match.Groups[1].ValueSpan, CultureInfo.InvariantCulture) : 0;

    private static void CarryUnknown(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object || type.Type.IsValueType) return;
        JsonPropertyInfo unknown = type.CreateJsonPropertyInfo(typeof(Dictionary<string, JsonElement>), "$unknown");
        unknown.IsExtensionData = true;
        unknown.Get = owner => Unknown.TryGetValue(owner, out var fields) ? fields : null;
        unknown.Set = (owner, fields) => Unknown.AddOrUpdate(owner, (Dictionary<string, JsonElement>)fields!);
        type.Properties.Add(unknown);
    }

    /// <summary>It is always written last.</summary>
    [GeneratedRegex("""\"\$version\":(\d{1,9})\}$""")]
    private static partial Regex StoredVersion();

    /// <param name="Read">Fails for a text that does not fit the part's class.</param>
    public sealed record Kind(string Key, int Version, Action<string, JsonSerializerOptions> Read);

    private sealed class BigIntegerText : JsonConverter<BigInteger>
    {
        public override BigInteger Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            BigInteger.Parse(reader.GetString()!);

        public override void Write(Utf8JsonWriter writer, BigInteger value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.ToString());
    }
}
