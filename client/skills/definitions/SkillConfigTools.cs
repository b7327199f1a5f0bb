using System.Collections;
using System.Reflection;
using System.Xml.Serialization;

namespace Kestrune.Skill.SkillSystem;

/// <summary>
/// Copies and walks definitions. Both go by what a document can say, the public properties that can be set, so a new kind of
/// operation or modifier needs no code for either, and what it notes during a fight starts fresh in every copy.
/// </summary>
public static class SkillConfigTools
{
    private static readonly Dictionary<Type, PropertyInfo[]> _members = [];

    public static T Copy<T>(T part) where T : class => (T)CopyOf(part)!;

    private static object? CopyOf(object? part)
    {
        if (part is null or string or ValueType) return part;
        object copy = Activator.CreateInstance(part.GetType())!;
        if (part is IList items)
            foreach (object item in items) ((IList)copy).Add(CopyOf(item));
        else
            foreach (PropertyInfo member in MembersOf(part)) member.SetValue(copy, CopyOf(member.GetValue(part)));
        return copy;
    }

    /// <summary>This part and every operation, buff, condition, selector and value in it, however deep.</summary>
    public static IEnumerable<object> PartsOf(object? part) => part switch
    {
        null or string or ValueType => [],
        IList items => items.Cast<object>().SelectMany(PartsOf),
        _ => MembersOf(part).SelectMany(member => PartsOf(member.GetValue(part))).Prepend(part),
    };

    private static PropertyInfo[] MembersOf(object part)
    {
        Type type = part.GetType();
        if (!_members.TryGetValue(type, out PropertyInfo[]? members))
            _members[type] = members = Array.FindAll(type.GetProperties(BindingFlags.Public | BindingFlags.Instance),
                member => member.GetSetMethod() != null && !member.IsDefined(typeof(XmlIgnoreAttribute)));
        return members;
    }
}
