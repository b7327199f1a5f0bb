using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// One choice out of a list that opens on a tap. Needs the children "Label" (the choice), "List" (switched off; the
/// panel with a scroll view) and, in the content of that, "Item" with a "Text" and perhaps a mark "On".
/// </summary>
public sealed class Dropdown : Component, IPointerClick
{
    private const float Tallest = 440, Distance = 6;

    private List<string> _options = [];
    private Text? _label;
    private GameObject? _open;
    private int _value;

    public bool Interactable { get; set; } = true;

    public Signal<int> onValueChanged { get; } = new();

    public IReadOnlyList<string> Options
    {
        get => _options;
        set
        {
            _options = [.. value];
            SetSilently(_value);
        }
    }

    /// <summary>The options as a template writes them, with commas between.</summary>
    [TemplateName("options")]
    public string Written
    {
        get => string.Join(',', _options);
        set => Options = value.Split(',');
    }

    /// <summary>Index of the choice. Setting it reports the change.</summary>
    public int Value
    {
        get => _value;
        set
        {
            int before = _value;
            SetSilently(value);
            if (_value != before) onValueChanged.Invoke(_value);
        }
    }

    public void SetSilently(int value)
    {
        _value = Math.Clamp(value, 0, Math.Max(0, _options.Count - 1));
        if (_label != null) _label.Content = _value < _options.Count ? _options[_value] : "";
    }

    protected internal override void Awake()
    {
        _label = Transform.Find("Label")?.GetComponent<Text>();
        SetSilently(_value);
    }

    protected internal override void OnDisable() => Close();

    public void OnPointerClick(PointerEvent e)
    {
        if (!Interactable || e.Button != PointerButton.Left) return;
        if (_open.Exists()) Close();
        else Open();
    }

    public void Close()
    {
        GameObject.Destroy(_open);
        _open = null;
    }

    /// <summary>The list hangs in front of the whole layer, above a ground that closes it.</summary>
    private void Open()
    {
        RectTransform layer = Rect;
        while (layer.Canvas == null && layer.Parent is RectTransform above) layer = above;

        _open = GameObject.NewRect("Dropdown List", layer);
        _open.Rect.Stretch();
        _open.AddComponent<HitArea>();
        _open.AddComponent<Button>().onClick.AddListener(Close);

        GameObject list = Transform.Find("List")!.GameObject.Copy(_open.Transform);
        GameObject item = list.Transform.Find("Item")!.GameObject;
        float room = list.Rect.Height - item.Rect.Height, rows = 0;
        for (int i = 0; i < _options.Count; i++)
        {
            int choice = i;
            GameObject row = item.Copy(item.Transform.Parent);
            row.SetActive(true);
            row.Transform.Find("Text")!.GetComponent<Text>()!.Content = _options[i];
            row.Transform.Find("On")?.GameObject.SetActive(i == _value);
            row.GetOrAddComponent<Button>().onClick.AddListener(() =>
            {
                Close();
                Value = choice;
            });
            rows += row.Rect.Height;
        }
        item.SetActive(false);
        list.SetActive(true);
        Lay(list.Rect, layer, Math.Min(Tallest, rows + room));
    }

    /// <summary>Below the control, or above it where there is more room.</summary>
    private void Lay(RectTransform list, RectTransform layer, float height)
    {
        Box own = Rect.CanvasArea, all = layer.CanvasArea;
        float below = own.Y - all.Y - Distance, above = all.Top - own.Top - Distance;
        bool down = below >= height || below >= above;
        height = Math.Min(height, down ? below : above);
        list.AnchorMin = list.AnchorMax = new Vector2(0.5f);
        list.Pivot = new Vector2(0.5f, down ? 1 : 0);
        list.SizeDelta = new Vector2(own.Width, height);
        list.Position = new Vector3(own.Center.X, down ? own.Y - Distance : own.Top + Distance, 0);
        list.LocalScale = new Vector3(1, 0.6f, 1);
        Tween.ScaleY(list, 1, 0.15f).Ease(Ease.OutBack).Unscaled();
    }
}
