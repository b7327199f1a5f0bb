/*
 * Looks for waste from both ends: AudioConfig rows whose id is mentioned nowhere, and clips among
 * the sources that no row names. InCode, InRows and InSkills each gather ids in their own way, and
 * Faults joins them into one set before it goes through the rows.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Kestrune.Pack;
using Kestrune.Skill.SkillSystem;

namespace Kestrune.Studio;

/// <summary>Code, a row or a skill plays each sound. One that nothing plays only makes the game larger.</summary>
internal sealed class SoundsArePlayed : Check
{
    private static readonly string Sources = Path.Combine(ContentFolder.Sources, "sounds");

    public override IEnumerable<string> Faults(Content content)
    {
        HashSet<int> played = [.. InCode(), .. InRows(content), .. InSkills()];
        var unheard = from row in content.Pack.Rows
                      where row.Config is AudioConfig && !played.Contains(row.Config.GetKey())
                      select $"{Content.Place(row)}  nothing plays this sound";
        // A row's path is "sounds/" and the clip's name, without the effects or music folder that
        // the clip lies in.
        HashSet<string> named = [.. AudioConfigTable.Ins.Rows.Select(row => row.AudioPath)];
        return unheard.Concat(Clips().Where(clip => !named.Contains($"sounds/{clip.Name}"))
            .Select(clip => $"{clip.File}  no AudioConfig names the sound {clip.Name}"));
    }

    private static IEnumerable<int> InCode()
    {
        string[] code = [.. new ClientCode().All];
        // The word boundaries keep a constant named Hit from counting as played where only HitHard
        // is mentioned.
        return from sound in typeof(SoundId).GetFields()
               let mention = new Regex($@"\b{nameof(SoundId)}\.{sound.Name}\b")
               where code.Any(mention.IsMatch)
               select (int)sound.GetRawConstantValue()!;
    }

    /// <summary>
    /// Grouping by type lets the fields be inspected once for each table; only those marked as
    /// referring to AudioConfig give up their keys.
    /// </summary>
    private static IEnumerable<int> InRows(Content content) =>
        from table in content.Pack.Rows.GroupBy(row => row.Config.GetType())
        from field in table.Key.GetFields()
        let reference = field.GetCustomAttribute<RefersToAttribute<AudioConfig>>()
        where reference != null
        from row in table
        from key in References.Keys(field.GetValue(row.Config), reference)
        select int.Parse(key);

    /// <summary>
    /// Searches the plain text rather than the deserialized skill, so a document that cannot be
    /// deserialized still counts: "&lt;AudioClipId&gt;12&lt;" yields 12.
    /// </summary>
    private static IEnumerable<int> InSkills() =>
        from file in Assets.ReadLabel(SkillLogicConfig.Label)
        where file.Key.EndsWith(".xml")
        from Match sound in Regex.Matches(File.ReadAllText(Path.Combine(ContentFolder.Sources, file.Key)), @"<AudioClipId>(\d+)<")
        select int.Parse(sound.Groups[1].Value);

    /// <summary>Each "[name]" among the effects, and each score.</summary>
    private static IEnumerable<(string File, string Name)> Clips() =>
        [
            .. from file in Directory.EnumerateFiles(Path.Combine(Sources, "effects"))
               from line in File.ReadLines(file)
               where line.StartsWith('[')
               select (file, line[1..line.IndexOf(']')]),
            .. Directory.EnumerateFiles(Path.Combine(Sources, "music")).Select(file => (file, Path.GetFileNameWithoutExtension(file))),
        ];
}
