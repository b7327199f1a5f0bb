namespace Kestrune.Client;

/// <summary>Gives the text on its object the same width for each character, so that a running number does not jitter.</summary>
public sealed class TextSize : Component
{
    private Text _text = null!;
    private int size = -1;

    public float WidthUnit { get; set; } = 15;

    protected override void Awake() => _text = GetComponent<Text>()!;

    protected override void Update()
    {
        if (_text.Content.Length == size) return;
        size = _text.Content.Length;
        Rect.Width = WidthUnit * _text.Layout.Glyphs.Count;
    }
}
