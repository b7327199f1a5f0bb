/*
 * Looks up skills by ID in the loaded configuration and writes them to an XML file.
 */
using System.Text;
using System.Xml;
using Kestrune.Skill.SkillSystem;

namespace Kestrune.Studio;

/// <summary>Writes skills as the game reads them, with every default and the tables' values: a start for a new document.</summary>
internal static class DocumentCommand
{
    public const string Usage = "document ID,ID... OUT.xml   a skill's document spelt out; several become one table";

    public static int Run(Arguments arguments)
    {
        if (arguments.Words is not [var ids, var path]) throw new UsageException(Usage);
        // Both loads come before the lookups in Find, which read what they have loaded.
        ConfigMgr.LoadBuilt();
        SkillLogicConfig.Ins.LoadNow();
        // The whole list is built before the file is opened, so an unknown ID leaves an earlier
        // file as it was.
        List<SkillConfigData> skills = [.. ids.Split(',').Select(Arguments.Number<int>).Select(Find)];
        // A single skill becomes the root element itself; several are wrapped in a SkillConfig.
        // The type argument picks the serializer.
        if (skills is [var only]) Serializable(only, path);
        else Serializable(new SkillConfig { AllSkillConfigs = skills }, path);
        return 0;
    }

    private static SkillConfigData Find(int id) =>
        SkillLogicConfig.Ins.GetConfigItemById(id) ?? throw new UsageException($"There is no skill {id}.");

    private static void Serializable<T>(T document, string path)
    {
        // UTF8Encoding(false) leaves out the byte order mark.
        using var writer = XmlWriter.Create(path, new XmlWriterSettings { Indent = true, Encoding = new UTF8Encoding(false) });
        SkillConfigMgr.GetSerializer(typeof(T)).Serialize(writer, document);
    }
}
