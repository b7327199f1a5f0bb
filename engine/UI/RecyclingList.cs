namespace Kestrune.Engine;

/// <summary>
/// A long list of which only the visible rows exist. It stands beside a <see cref="ScrollView"/> whose content is a plain
/// panel, without a layout, that holds one row as the pattern.
/// </summary>
public sealed class RecyclingList : Component
{
    private readonly List<(RectTransform Row, int Index)> _rows = [];
    private Action<int, GameObject>? _fill;
    private int _count;

    public float Gap { get; set; }

    private ScrollView Scroll => field ??= GetComponent<ScrollView>()!;
    private RectTransform Pattern => (RectTransform)Scroll.Content.GetChild(0);
    private float Pitch => Pattern.Height + Gap;

    /// <param name="fill">Gets a row's index and its object, which may have shown another row before.</param>
    public void Show(int count, Action<int, GameObject> fill)
    {
        (_count, _fill) = (count, fill);
        if (_rows.Count == 0) _rows.Add((Pattern, -1));
        for (int i = 0; i < _rows.Count; i++) _rows[i] = (_rows[i].Row, -1);
        Scroll.Content.Height = Math.Max(0, count * Pitch - Gap);
        PlaceRows();
    }

    /// <summary>Brings a row as near to the middle as the ends allow.</summary>
    public void ScrollTo(int index)
    {
        float room = Scroll.Content.Height - Rect.Height;
        Scroll.VerticalPosition = room > 0 ? 1 - (index * Pitch + (Pattern.Height - Rect.Height) / 2) / room : 1;
        PlaceRows();
    }

    protected internal override void LateUpdate()
    {
        if (_fill != null) PlaceRows();
    }

    private void PlaceRows()
    {
        int needed = Math.Min(_count, (int)MathF.Ceiling(Rect.Height / Pitch) + 1);
        while (_rows.Count < needed) _rows.Add((Pattern.GameObject.Copy(Scroll.Content).Rect, -1));

        float above = Scroll.Content.Area.Top + Scroll.Content.LocalPosition.Y - Rect.Area.Top;
        int shown = Math.Min(_count, _rows.Count), first = Math.Clamp((int)(above / Pitch), 0, _count - shown);
        for (int slot = 0; slot < _rows.Count; slot++) _rows[slot].Row.GameObject.SetActive(slot < shown);
        // A row keeps its object for as long as it is seen, so a step down fills just one.
        for (int index = first; index < first + shown; index++)
        {
            (RectTransform row, int before) = _rows[index % shown];
            if (before == index) continue;
            _rows[index % shown] = (row, index);
            row.LocalPosition = row.LocalPosition with { Y = Scroll.Content.Area.Top - index * Pitch - row.Area.Top };
            _fill!(index, row.GameObject);
        }
    }
}
