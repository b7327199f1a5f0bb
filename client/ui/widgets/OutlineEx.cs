namespace Kestrune.Client;

/// <summary>Draws a line around the letters of the text on its object.</summary>
public sealed class OutlineEx : Component
{
    public Color OutlineColor { get; set; } = Color.Black;
    public float OutlineWidth { get; set; } = 2;

    /// <summary>After a change of colour or width.</summary>
    public void _Refresh()
    {
        if (GetComponent<Text>() is { } text) (text.Outline, text.OutlineColor) = (OutlineWidth, OutlineColor);
    }

    protected override void OnEnable() => _Refresh();
}
