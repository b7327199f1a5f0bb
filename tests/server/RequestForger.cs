/*
 * Fills the fields of a message descriptor with random values that have a fair chance of being
 * accepted. The store of numbers starts with ids from table rows and grows as Hear walks through
 * answers, and Guess draws on it through Number. The more answers Hear has been given, the more
 * Guess has to choose from.
 */
using System.Collections;
using System.Text.RegularExpressions;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Kestrune.Tests.Server;

/// <summary>Makes up likely requests of any shape, from the tables and earlier answers.</summary>
internal sealed partial class RequestForger(ConfigTables tables, Random chance)
{
    /// <summary>By the name of a field that held them, or by a word in the name of their message or table.</summary>
    private readonly Dictionary<string, List<long>> _numbers = IdsOfRows(tables);

    /// <summary>
    /// The number made up last for any field. It outlives a message, so the first field of the next
    /// one may build on it.
    /// </summary>
    private long _last;

    public IMessage? Hear(Game code, IMessage? message)
    {
        foreach (FieldDescriptor field in message?.Descriptor.Fields.InDeclarationOrder() ?? [])
        {
            object? value = field.Accessor.GetValue(message);
            // A repeated field is walked item by item, a single value as a list of one. An unset
            // message is null and passes neither test below.
            foreach (object? item in value as IList ?? new[] { value })
            {
                if (item is IMessage inner) Hear(code, inner);
                if (item is not (int or long)) continue;
                Remember(field.Name, Convert.ToInt64(item));
                // The first word of the code groups numbers by feature: what came with
                // QuestModuleList is also found under Quest.
                Remember(Words($"{code}")[0], Convert.ToInt64(item));
            }
        }
        return message;
    }

    public IMessage Guess(Game code, MessageDescriptor shape)
    {
        IMessage message = shape.Parser.ParseFrom([]);
        foreach (FieldDescriptor field in shape.Fields.InDeclarationOrder())
        {
            if (!field.IsRepeated) field.Accessor.SetValue(message, Guess(code, field));
            else for (int i = chance.Next(3); i > 0; i--) ((IList)field.Accessor.GetValue(message)).Add(Guess(code, field));
        }
        return message;
    }

    private object Guess(Game code, FieldDescriptor field) => field.FieldType switch
    {
        FieldType.Message => Guess(code, field.MessageType),
        FieldType.Bool => chance.Next(2) == 0,
        FieldType.String => Pick(RequestSpoiler.LikelyTexts),
        FieldType.Int64 => _last = Number(code, field),
        _ => (object)(int)(_last = Number(code, field)),
    };

    /// <summary>
    /// A draw of 0 to 3 with an unknown field name still tries the second arm, and 0 to 5 without
    /// any match fall to the last, which gives 0 or 1. In the second arm a word that occurs twice,
    /// as Quest does in QuestModuleReward with QuestId, is twice as likely.
    /// </summary>
    private long Number(Game code, FieldDescriptor field) => chance.Next(10) switch
    {
        < 4 when _numbers.TryGetValue(field.Name, out var numbers) => Pick(numbers),
        < 6 when _numbers.TryGetValue(Pick(Words($"{code}{field.PropertyName}")), out var numbers) => Pick(numbers),
        // A level's id follows that of its dungeon.
        6 => _last + 1,
        7 => chance.Next(12),
        _ => chance.Next(2),
    };

    /// <summary>The first rows: those are within a player's reach.</summary>
    private static Dictionary<string, List<long>> IdsOfRows(ConfigTables tables) =>
        (from table in tables.CfgList.Union(tables.ServerList)
         from row in (table.GetType().GetProperty("Rows")?.GetValue(table) as IEnumerable<IConfig> ?? []).Take(12)
         let id = row.GetType().GetProperty("TypeId")?.GetValue(row) ?? row.GetType().GetField("TypeId")?.GetValue(row)
         from word in Words(table.RecordType.Name)
         group Convert.ToInt64(id) by word).ToDictionary(ids => ids.Key, ids => ids.ToList());

    private void Remember(string key, long number)
    {
        List<long> numbers = _numbers.GetValueOrDefault(key) ?? (_numbers[key] = []);
        if (!numbers.Contains(number)) numbers.Add(number);
    }

    private static string[] Words(string name) => [.. Word().Matches(name).Select(word => word.Value)];

    /// <summary>
    /// The list must not be empty. Those in _numbers never are, since a key is made only together
    /// with a number.
    /// </summary>
    private T Pick<T>(IReadOnlyList<T> choices) => choices[chance.Next(choices.Count)];

    /// <summary>
    /// Digits and leading small letters are dropped: S2CQuestReward gives S, C, Quest and Reward.
    /// </summary>
    [GeneratedRegex("[A-Z][a-z]*")]
    private static partial Regex Word();
}
