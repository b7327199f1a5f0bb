namespace Kestrune.Studio;

/// <summary>No component has the name of a widget: it would silently take the widget's place in every template.</summary>
internal sealed class WidgetsKeepTheirNames : Check
{
    public override IEnumerable<string> Faults(Content content) =>
        from file in Directory.EnumerateFiles(Path.Combine(Templates.Folder, "Widgets"), "*.xml")
        let name = Path.GetFileNameWithoutExtension(file)
        where NodeTypes.FindComponent(name) != null
        select $"Widgets/{name}.xml:1  the class {name} hides this widget; give the class another name";
}
