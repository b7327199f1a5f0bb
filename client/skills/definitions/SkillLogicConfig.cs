using System.Text;

namespace Kestrune.Skill.SkillSystem;

/// <summary>The definitions of all skills by id. Only copies leave it: operations and buffs keep notes in theirs.</summary>
public sealed class SkillLogicConfig
{
    /// <summary>The folder of the content that holds the documents.</summary>
    public const string Label = "SkillLogic";

    /// <summary>The one document that holds all skills, for a content that has it instead of the folder.</summary>
    public const string Key = "SkillLogicConfig/SkillConfigTable";

    public const int ByLabel = 0, ByKey = 1;

    private static Task? _warming;

    private readonly Dictionary<int, SkillConfigData> _definitions = [];
    private bool _isLoaded;

    public static SkillLogicConfig Ins { get; } = new();

    /// <summary>Where <see cref="InitAsync"/> finds the skills.</summary>
    public int LoadType { get; init; } = ByLabel;

    /// <summary>
    /// The slow part of loading is to compile the reader of each kind of element, so another thread reads all documents once
    /// while the window opens. A broken one ends that, and is told of when they are loaded.
    /// </summary>
    public static void WarmUp() => _warming ??= Task.Run(static () =>
    {
        foreach ((_, string document) in TextsOf(Assets.ReadLabel(Label))) SkillConfigMgr.Deserializable<SkillConfigData>(document);
    });

    private static IEnumerable<(string Key, string Text)> TextsOf(IEnumerable<(string Key, byte[] Bytes)> files) => files
        .Where(file => file.Key.EndsWith(".xml", StringComparison.Ordinal))
        .Select(file => (file.Key, Encoding.UTF8.GetString(file.Bytes)));

    /// <summary>Loads every document; the tables must be there by then. Calls back whatever happens, for the login waits.</summary>
    public void InitAsync(Action loadedCallback)
    {
        if (LoadType == ByLabel) Await(Assets.LoadLabel(Label), Label, Load, loadedCallback);
        else Await(Assets.LoadBytes(Key), Key, table => Parse(Encoding.UTF8.GetString(table)), loadedCallback);
    }

    private static void Await<T>(AssetHandle<T> loading, string name, Action<T> take, Action then) where T : class =>
        loading.Completed += loaded =>
        {
            if (loaded.Succeeded) take(loaded.Result!);
            else LogUtil.Error($"Not contains assets from [Label : {name}]！");
            then();
        };

    /// <summary>Loads at once, for a fight without a login.</summary>
    public void LoadNow() => Load(Assets.ReadLabel(Label));

    private void Load(IReadOnlyList<(string Key, byte[] Bytes)> documents)
    {
        if (_isLoaded) return;
        _isLoaded = true;
        foreach ((string key, string document) in TextsOf(documents)) Parse(key, document);
        LogUtil.Debug($"{_definitions.Count} skill documents loaded");
    }

    /// <summary>Stores the document of one skill.</summary>
    public void Parse(string key, string document) => Read<SkillConfigData>(key, document, Store);

    /// <summary>Stores every skill of a <see cref="SkillConfig"/>.</summary>
    public void Parse(string document) => Read<SkillConfig>(nameof(SkillConfig), document, all => all.AllSkillConfigs.ForEach(Store));

    /// <summary>A broken document is logged and costs only what it holds.</summary>
    private static void Read<T>(string key, string document, Action<T> store)
    {
        try { store(SkillConfigMgr.Deserializable<T>(document.TrimStart('\uFEFF'))); }
        catch (InvalidOperationException e) { LogUtil.Error($"{key}: {e.Message} {e.InnerException?.Message}"); }
    }

    private void Store(SkillConfigData definition)
    {
        if (SkillDetailConfigTable.Ins.Find(definition.Id) is { } row)
        {
            definition.Cd = row.CD / (float)PerTenThousand.One;
            definition.SpellTime = row.During / (float)PerTenThousand.One;
            definition.Quality = ItemConfigTable.Ins.GetQuality(row.TypeId);
        }
        _definitions[definition.Id] = definition;
    }

    public SkillConfigData? GetConfigItemById(int id)
    {
        SkillConfigData? found = _definitions.GetValueOrDefault(id);
        if (found == null) LogUtil.Debug($"GetSkill : 不存在id为[{id}]的技能，请检查技能配置");
        return found?.Copy();
    }

    public ModifierConfigData? GetModifierConfig(int skillId, int modifierId)
    {
        ModifierConfigData? found = _definitions.GetValueOrDefault(skillId)?.ModifierConfig.Find(buff => buff.ID == modifierId);
        if (found == null) LogUtil.Debug($"GetModifier{modifierId} : 不存在id为[{skillId}]的技能，请检查技能配置");
        return found?.Copy();
    }
}
