namespace Kestrune.Engine;

/// <summary>A tree of objects that was written down once and can be made any number of times.</summary>
public sealed class Template(string key, TemplateNode root)
{
    public string Key { get; } = key;
    public TemplateNode Root { get; } = root;

    /// <summary>All components exist and have their settings before the first of them wakes.</summary>
    public GameObject Instantiate(Transform? parent = null) => GameObject.Build(Root, parent, this);
}
