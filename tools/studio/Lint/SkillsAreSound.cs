/*
 * Reads the skill documents into a dictionary by id, then makes two passes over it. The first
 * takes each document apart and checks what every part refers to: templates, skills, buffs,
 * sounds, targets and attributes. The second starts from the SkillDetailConfig rows and compares
 * each with its document and its item. Both passes look skills up in the dictionary, so reading
 * has to be finished before either begins.
 */
using System.Text.RegularExpressions;
using Kestrune.Skill.SkillSystem;

namespace Kestrune.Studio;

/// <summary>Skill documents can be read, all that they name is there, and they agree with their rows.</summary>
internal sealed partial class SkillsAreSound : Check
{
    /// <summary>
    /// Filled by Read under each skill's own id; the file is kept so that later faults can name it.
    /// </summary>
    private readonly Dictionary<int, (string File, SkillConfigData Skill)> _documents = [];

    public override IEnumerable<string> Faults(Content content)
    {
        // The spread runs Read on every file at once. Were it left lazy, a skill that names one
        // from a later file would be reported as naming nothing.
        List<string> faults = [.. Assets.ReadLabel(SkillLogicConfig.Label).Where(it => it.Key.EndsWith(".xml"))
            .SelectMany(it => Read(it.Key))];
        foreach ((string file, SkillConfigData skill) in _documents.Values)
            faults.AddRange(SkillConfigTools.PartsOf(skill).SelectMany(part => FaultsOf(part, skill))
                .Select(fault => $"{file}  {fault}"));
        foreach (SkillDetailConfig row in SkillDetailConfigTable.Ins.Rows)
            faults.AddRange(FaultsOf(row).Select(fault => $"SkillDetailConfig {row.TypeId}  {fault}"));
        return faults;
    }

    /// <summary>
    /// Returns a list because faults come from two sides: the callback adds unknown elements while
    /// the document is being read, and the catch adds a failure of the whole document.
    /// </summary>
    private List<string> Read(string file)
    {
        List<string> faults = [];
        try
        {
            var skill = SkillConfigMgr.Deserializable<SkillConfigData>(File.ReadAllText(Path.Combine(ContentFolder.Sources, file)),
                (_, unknown) => faults.Add($"{file}:{unknown.LineNumber}  {unknown.Element.Name} means nothing here"));
            // The first document with an id keeps it; a later one is reported here, and its parts
            // are not checked.
            if (!_documents.TryAdd(skill.Id, (file, skill))) faults.Add($"{file}  has the id of {_documents[skill.Id].File}");
        }
        catch (InvalidOperationException e) { faults.Add($"{file}  {e.Message} {e.InnerException?.Message}"); }
        return faults;
    }

    /// <summary>
    /// The first arm that matches decides, and a part whose pattern or guard fails goes on to the
    /// arms below. So order matters wherever one of these types derives from another. A part that
    /// no arm picks has no faults.
    /// </summary>
    private IEnumerable<string> FaultsOf(object part, SkillConfigData skill) => part switch
    {
        GenerateEffectOperation { EffectPrefab: not "" } it => NoModel(it.EffectPrefab),
        ProjectileOperation it => NoModel(it.BulletPrefab),
        SummonEntityOperation it => NoModel(it.EntityPrefab).Concat(it.EqualSkills.SelectMany(NoSkill)),
        CreateSummonEntityModifier it => NoModel(it.EntityPrefab).Concat(it.EqualSkills.SelectMany(NoSkill)),
        DeploySkillModifier { SkillID: not DeploySkillModifier.AnyOwned } it => NoSkill(it.SkillID),
        Condition_SkillDeploy { ListenID: not Condition_SkillDeploy.AnySkill } it => NoSkill(it.ListenID),
        SuperiorSkillModifier it => NoSkill(it.SkillID),
        AddModifierOperation it => NoBuff(it.ModifierId, skill),
        PartnerHaloModifier it => NoBuff(it.ModifierId, skill),
        PlayAudioClipOperation it when !AudioConfigTable.Ins.ContainKey(it.AudioClipId) => [$"no sound {it.AudioClipId}"],
        TargetSelector it when !GetSkillTarget.IsSupported(it.TargetTypes) => [$"a selector cannot tell {it.TargetTypes}"],
        Condition_CheckAround it when !GetSkillTarget.IsSupported(it.CheckType) => [$"a condition cannot tell {it.CheckType}"],
        BaseCondition { CareEvent: ModifierEventType.None } => ["a node hears no event"],
        AttributeModifier { ApplySystem: ApplySystemType.EntitySystem } it when !AttrId.IsOfUnits(it.Attribute) =>
            [$"units have no attribute {it.Attribute}"],
        ValueSource { Type: ValueSourceType.ConfigArg } when SkillLevelConfigTable.Ins.GetConfigByLevel(skill.Id, 1) == null =>
            ["reads a level's number, but there is no SkillLevelConfig for level 1"],
        _ => [],
    };

    /// <summary>
    /// Without a document there is nothing to compare, so the row ends there. The other rules are
    /// independent, and one row can break several.
    /// </summary>
    private IEnumerable<string> FaultsOf(SkillDetailConfig row)
    {
        if (!_documents.TryGetValue(row.TypeId, out var document))
        {
            yield return "has no document that can be read";
            yield break;
        }
        if (ItemConfigTable.Ins.Find(row.TypeId) is { ItemCategory: ItemConfigTable.Category_Skill } item
            && (item.Grade != row.Grade || item.Name != row.name))
            yield return "differs from its item in name or grade";
        // An empty operation list passes, too, as TrueForAll holds for it.
        if (row.skillBelongs != 0 && !document.Skill.OperationList.TrueForAll(operation => operation is AddModifierOperation))
            yield return "is passive, so its document can only add buffs";
        // What follows concerns only active skills, those with skillBelongs 0.
        if (row.skillBelongs != 0) yield break;

        if (!ItemConfigTable.Ins.ContainKey(row.TypeId)) yield return "is active, but no item has its id, so nobody can own it";
        List<object> parts = [.. SkillConfigTools.PartsOf(document.Skill)];
        // The numbers of a level that the document reads, by index; the description may only
        // mention these.
        HashSet<int> read = [.. parts.OfType<ValueSource>().Where(it => it.Type == ValueSourceType.ConfigArg)
            .Select(it => (int)it.Arg)];
        // A script operation counts as reading parameter 0, even if no ValueSource does.
        if (parts.OfType<ExecuteScriptOperation>().Any()) read.Add(0);
        // For example, "<param=1.2" captures 2, which is a fault unless some ValueSource of type
        // ConfigArg has Arg 2.
        foreach (Match token in Parameter().Matches(row.CN_Description))
            if (!read.Contains(int.Parse(token.Groups[1].Value)))
                yield return $"describes parameter {token.Groups[1]}, which the fight never reads";
    }

    private static IEnumerable<string> NoModel(string key) =>
        File.Exists(Templates.PathOf(key)) || Cast.Library.Keys.Contains(key) ? [] : [$"no template or figure \"{key}\""];

    private IEnumerable<string> NoSkill(int id) => _documents.ContainsKey(id) ? [] : [$"no skill {id}"];

    /// <summary>
    /// Buffs are looked up only in the skill's own document, so the same id in another one does not
    /// help.
    /// </summary>
    private static IEnumerable<string> NoBuff(int id, SkillConfigData skill) =>
        skill.ModifierConfig.Exists(buff => buff.ID == id) ? [] : [$"describes no buff {id}"];

    [GeneratedRegex(@"<param=\d.(\d)")]
    private static partial Regex Parameter();
}
