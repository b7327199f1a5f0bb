namespace Kestrune.Client;

/// <summary>A tap explains the rules of the window that it stands in.</summary>
public sealed class HelpText : Component, IPointerClick
{
    /// <summary>Paragraphs, parted by "|". With none the button only reports its tap.</summary>
    public string Rules { get; set; } = "";

    public void OnPointerClick(PointerEvent e)
    {
        if (Rules.Length > 0 && e.Button == PointerButton.Left) UIRoot.ShowUI<RulesUIView>(Rules);
    }
}
