/*
 * Derives many variants from one request, each made by rewriting a single field. Values proposes
 * values near the held one and far from it, Holding places them in a list if the field is
 * repeated, and With writes them into a copy. The given request is only read, but lazily, so it
 * must not change while the result is enumerated.
 */
using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Kestrune.Tests.Server;

/// <summary>
/// Spoils a request, one field at a time. An absurd value can never be right; a likely one may make another valid request.
/// </summary>
internal static class RequestSpoiler
{
    public static readonly string[] LikelyTexts = ["0", "12", "hp", "atkPercent"];

    private static readonly string[] AbsurdTexts = ["", "-1", "1e9", "'; --{0}", new('9', 400)];
    /// <summary>
    /// These all fit an int, so the cast for int fields loses nothing; long.MaxValue joins them for
    /// long fields only.
    /// </summary>
    private static readonly long[] AbsurdNumbers = [-1, 1 << 30, int.MaxValue, int.MinValue];

    /// <summary>They exist, but mostly belong to something else.</summary>
    private static readonly long[] ForeignIds = [ItemId.Diamond, Shops.LeagueSeason, DungeonConfigTable.Hero, AdvertId.League];

    public static IEnumerable<(IMessage Request, bool IsAbsurd)> Spoil(IMessage request)
    {
        foreach (FieldDescriptor field in request.Descriptor.Fields.InDeclarationOrder())
        {
            object held = field.Accessor.GetValue(request);
            List<object>? items = (held as IList)?.Cast<object>().ToList();
            foreach ((object value, bool isAbsurd) in Values(field, items == null ? held : items.LastOrDefault()))
            {
                if (items == null) yield return (With(request, field, value), isAbsurd);
                else foreach (object[] list in Holding(items, value)) yield return (With(request, field, list), isAbsurd);
            }
            if (items is not [_, ..]) continue;
            // [1, 2] becomes [], [1] and [1, 2, 1, 2]. None is marked absurd, as a list of another
            // length may well be valid.
            object[][] resized = [[], [.. items.SkipLast(1)], [.. items, .. items]];
            foreach (object[] list in resized) yield return (With(request, field, list), false);
        }
    }

    /// <summary>
    /// [1, 2] with the value 9 becomes [1, 9] and [1, 2, 9, 9], so the second form also brings a
    /// duplicate.
    /// </summary>
    private static object[][] Holding(List<object> items, object value) => [[.. items.SkipLast(1), value], [.. items, value, value]];

    private static IEnumerable<(object, bool IsAbsurd)> Values(FieldDescriptor field, object? held) => field.FieldType switch
    {
        FieldType.Message => [],
        FieldType.Bool => [(held is not true, false)],
        FieldType.String => Marked(AbsurdTexts, LikelyTexts, text => text),
        FieldType.Int64 => Marked([.. AbsurdNumbers, long.MaxValue], Near(held), number => number),
        _ => Marked(AbsurdNumbers, Near(held), number => (int)number),
    };

    private static long[] Near(object? held) => [0, Convert.ToInt64(held) - 1, Convert.ToInt64(held) + 1, .. ForeignIds];

    /// <summary>
    /// A value in both lists is yielded once and counts as absurd: near a held 0 lies -1, which is
    /// also in AbsurdNumbers.
    /// </summary>
    private static IEnumerable<(object, bool)> Marked<T>(T[] absurd, T[] likely, Func<T, object> box) =>
        absurd.Union(likely).Select(value => (box(value), absurd.Contains(value)));

    private static IMessage With(IMessage request, FieldDescriptor field, object value)
    {
        IMessage copy = request.Descriptor.Parser.ParseFrom(request.ToByteString());
        // Reflection cannot set a repeated field, so its list is emptied here and refilled item by
        // item.
        field.Accessor.Clear(copy);
        if (value is not object[] items) field.Accessor.SetValue(copy, value);
        else foreach (object item in items) ((IList)field.Accessor.GetValue(copy)).Add(item);
        return copy;
    }
}
