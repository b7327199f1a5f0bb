namespace Kestrune.Engine;

/// <summary>Another name for a property or a component in templates, where its own would read clumsily.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field | AttributeTargets.Class)]
public sealed class TemplateNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
