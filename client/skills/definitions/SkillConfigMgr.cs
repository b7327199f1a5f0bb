using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Serialization;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Reads skill documents.</summary>
public static class SkillConfigMgr
{
    private static readonly ConcurrentDictionary<Type, Lazy<XmlSerializer>> _serializers = [];

    /// <summary>Making one takes longer than reading every document, so it is kept. Any thread may ask.</summary>
    public static XmlSerializer GetSerializer(Type type) =>
        _serializers.GetOrAdd(type, static it => new(() => new XmlSerializer(it))).Value;

    public static T Deserializable<T>(string text, XmlElementEventHandler? unknown = null) =>
        Deserializable<T>(new StringReader(text), unknown);

    /// <param name="unknown">Hears of each element that means nothing and is skipped.</param>
    /// <exception cref="InvalidOperationException">It is no such document.</exception>
    public static T Deserializable<T>(TextReader text, XmlElementEventHandler? unknown = null)
    {
        using var reader = XmlReader.Create(text);
        return (T)GetSerializer(typeof(T)).Deserialize(reader, new XmlDeserializationEvents { OnUnknownElement = unknown })!;
    }
}
