/*
 * Edits one line of text for the player and draws its caret and selection. Pointer events and the
 * strokes that Update reads change the runes or the two ends of the selection, and Show then
 * redraws. The static Focused is shared by the fields: a field hears strokes only while it is the
 * one stored there. Awake has to find the child Text before Show can draw; a Content set earlier
 * is kept and shown then.
 */
using System.Numerics;
using System.Text;

namespace Kestrune.Engine;

public enum InputKind { Any, Number, Password }

/// <summary>
/// A line of text that the player writes. The child "Text" shows it, "Placeholder" shows while it is empty. Chinese
/// arrives as finished characters from the system's input method.
/// </summary>
public sealed class InputField : Component, IPointerDown, IPointerClick, IDragHandler
{
    private const float CaretWidth = 3, BlinkSeconds = 0.5f;

    /// <summary>
    /// Runes, not chars, so that an index cannot fall inside a surrogate pair. IndexAt and EdgeOf
    /// use glyph indices as indices into this list.
    /// </summary>
    private readonly List<Rune> _runes = [];
    private Text _text = null!;
    private GameObject? _placeholder;
    private Image _caretMark = null!, _selectionMark = null!;
    /// <summary>
    /// The caret is the end that moves, the anchor the one that stays; equal means nothing is
    /// selected. Both lie between 0 and _runes.Count.
    /// </summary>
    private int _caret, _anchor;
    private double _blinkFrom;
    private string _before = "";

    /// <summary>The field that hears the keyboard; keys of the game are off as long as there is one.</summary>
    public static InputField? Focused { get; private set; }

    public bool Interactable { get; set; } = true;
    public InputKind Kind { get; set; }

    /// <summary>Most characters; 0 for any number.</summary>
    public int Limit { get; set; }

    /// <summary>
    /// To be set before Awake, which copies it into the mark.
    /// </summary>
    public Color SelectionColor { get; set; } = new(0x7f, 0xc4, 0xff, 0xb0);

    public Signal<string> onValueChanged { get; } = new();

    /// <summary>Enter was pressed.</summary>
    public Signal<string> onSubmit { get; } = new();

    /// <summary>The player is done: Enter, or a tap elsewhere.</summary>
    public Signal<string> onEndEdit { get; } = new();

    /// <summary>What is written. Setting it reports nothing.</summary>
    [TemplateName("text")]
    public string Content
    {
        get => string.Concat(_runes);
        set
        {
            _runes.Clear();
            // Filtered by Kind and Limit as they are now, so set those first. With Limit 3, "abcd"
            // becomes "abc".
            foreach (Rune rune in value.EnumerateRunes())
                if (Allows(rune) && HasRoom) _runes.Add(rune);
            _caret = _anchor = _runes.Count;
            Show();
        }
    }

    private bool HasRoom => Limit <= 0 || _runes.Count < Limit;

    protected internal override void Awake()
    {
        _text = Transform.Find("Text")?.GetComponent<Text>()
            ?? throw new InvalidOperationException($"{GameObject.Name} has no child Text to write into");
        _placeholder = Transform.Find("Placeholder")?.GameObject;
        _text.Rich = _text.Shrink = _text.Wrap = false;
        _text.Align = Align.Start;
        _selectionMark = NewMark("Selection", SelectionColor);
        _selectionMark.Rect.SetAsFirstSibling();
        _caretMark = NewMark("Caret", _text.Color);
        Show();
    }

    private Image NewMark(string name, Color colour)
    {
        var mark = GameObject.NewRect(name, _text.Rect.Parent).AddComponent<Image>();
        // Anchor and pivot both lie in the middle of the left side, so the x given to Mark is the
        // mark's left edge.
        mark.Rect.AnchorMin = mark.Rect.AnchorMax = new Vector2(0, 0.5f);
        mark.Rect.Pivot = new Vector2(0, 0.5f);
        mark.Color = colour;
        mark.GameObject.SetActive(false);
        return mark;
    }

    protected internal override void OnDisable()
    {
        if (Focused == this) Leave();
    }

    public void Focus()
    {
        if (Focused == this || !Interactable) return;
        // The former field leaves first, so its onEndEdit runs while Focused is null.
        Focused?.Leave();
        Focused = this;
        _before = Content;
        Show();
    }

    public void Leave()
    {
        if (Focused != this) return;
        // Cleared before the event, so a handler that calls Leave again returns at once and one
        // that calls Focus is not undone.
        Focused = null;
        _anchor = _caret;
        Show();
        onEndEdit.Invoke(Content);
    }

    // ---- Pointer

    public void OnPointerDown(PointerEvent e)
    {
        Focus();
        MoveTo(IndexAt(e.Position), selects: Keyboard.Shift);
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (e.ClickCount == 2) SelectAll();
    }

    /// <summary>
    /// A mostly vertical pull is declined: (5, -3) is taken, (3, -5) is not.
    /// </summary>
    public bool WantsDrag(Vector2 pull) => Focused == this && Math.Abs(pull.X) >= Math.Abs(pull.Y);
    public void OnBeginDrag(PointerEvent e) { }
    public void OnEndDrag(PointerEvent e) { }

    public void OnDrag(PointerEvent e) => MoveTo(IndexAt(e.Position), selects: true);

    /// <summary>
    /// A place left of a glyph's centre counts as before it. With glyphs at 0..10 and 10..20, x = 4
    /// gives 0, x = 6 gives 1 and x = 16 gives 2, the end.
    /// </summary>
    private int IndexAt(Vector2 canvas)
    {
        float x = _text.Rect.InverseTransformPoint(canvas).X;
        IReadOnlyList<PlacedGlyph> glyphs = _text.Layout.Glyphs;
        for (int i = 0; i < glyphs.Count; i++)
            if (x < _text.BoxOf(glyphs[i]).Center.X) return i;
        return glyphs.Count;
    }

    // ---- Keyboard

    protected internal override void Update()
    {
        if (Focused != this) return;
        if (PointerInput.PressedThisFrame && !IsInside(PointerInput.Hovered))
        {
            Leave();
            return;
        }
        bool changed = false;
        // Focus is tested before each stroke, because Enter and Escape leave and the strokes after
        // them are not for this field.
        for (int i = 0; i < Keyboard.Strokes.Count && Focused == this; i++) changed |= Hear(Keyboard.Strokes[i]);
        if (changed) onValueChanged.Invoke(Content);
        // Shown for the first half of each second since the last Show, so the caret is solid right
        // after a move.
        if (Focused == this) _caretMark.GameObject.SetActive((Time.UnscaledNow - _blinkFrom) % (2 * BlinkSeconds) < BlinkSeconds);
    }

    private bool IsInside(GameObject? it)
    {
        for (Transform? at = it?.Transform; at != null; at = at.Parent)
            if (at == Transform) return true;
        return false;
    }

    /// <summary>Returns whether the text changed.</summary>
    private bool Hear(Stroke stroke)
    {
        bool selects = stroke.Shift;
        switch (stroke.Key)
        {
            case Key.None: return Rune.TryCreate(stroke.Character, out Rune typed) && Write(typed.ToString());
            case Key.Backspace: return Erase(_caret - 1);
            case Key.Delete: return Erase(_caret + 1);
            // Without Shift a selection collapses to its near end: with 2..5 selected, Left goes
            // to 2 and Right to 5.
            case Key.Left: MoveTo(HasSelection && !selects ? First : _caret - 1, selects); break;
            case Key.Right: MoveTo(HasSelection && !selects ? Last : _caret + 1, selects); break;
            case Key.Home: MoveTo(0, selects); break;
            case Key.End: MoveTo(_runes.Count, selects); break;
            case Key.Enter or Key.KeypadEnter:
                onSubmit.Invoke(Content);
                Leave();
                break;
            case Key.Escape:
                // Compared before the old text returns; the setter reports nothing, so this result
                // is what makes Update raise onValueChanged.
                bool changed = _before != Content;
                Content = _before;
                Leave();
                return changed;
            case Key.A when stroke.Control: SelectAll(); break;
            case Key.C when stroke.Control: Copy(); break;
            case Key.X when stroke.Control:
                Copy();
                return HasSelection && Erase(_caret);
            case Key.V when stroke.Control: return Write(Keyboard.GetClipboard());
        }
        return false;
    }

    private bool HasSelection => _caret != _anchor;
    private int First => Math.Min(_caret, _anchor);
    private int Last => Math.Max(_caret, _anchor);

    public void SelectAll()
    {
        _anchor = 0;
        _caret = _runes.Count;
        Show();
    }

    /// <summary>A password never leaves its field.</summary>
    private void Copy()
    {
        if (HasSelection && Kind != InputKind.Password) Keyboard.SetClipboard(string.Concat(_runes.GetRange(First, Last - First)));
    }

    private void MoveTo(int caret, bool selects)
    {
        _caret = Math.Clamp(caret, 0, _runes.Count);
        if (!selects) _anchor = _caret;
        Show();
    }

    /// <summary>Erases the selection, or up to this place when nothing is selected.</summary>
    private bool Erase(int to)
    {
        // With no selection, the span up to the place becomes one. At the end of "abc", Backspace
        // moves the anchor to 2 and erases "c"; Delete is clamped to 3, selects nothing and
        // returns false.
        if (!HasSelection) _anchor = Math.Clamp(to, 0, _runes.Count);
        if (!HasSelection) return false;
        int first = First;
        _runes.RemoveRange(first, Last - first);
        _caret = _anchor = first;
        Show();
        return true;
    }

    private bool Write(string text)
    {
        bool changed = false;
        foreach (Rune rune in text.EnumerateRunes())
        {
            if (!Allows(rune)) continue;
            // The first allowed character replaces the selection before room is tested, so a full
            // field can be overwritten. With Limit 4 and "bc" selected in "abcd", pasting "xyz"
            // gives "axyd".
            if (HasSelection) changed |= Erase(_caret);
            if (!HasRoom) break;
            _runes.Insert(_caret++, rune);
            // The anchor follows, or the next character would find a selection and erase this one.
            _anchor = _caret;
            changed = true;
        }
        if (changed) Show();
        return changed;
    }

    /// <summary>
    /// Numbers take the digits 0 to 9 only, no sign or point. Elsewhere control characters are
    /// refused, so a pasted line break is dropped.
    /// </summary>
    private bool Allows(Rune rune) => Kind == InputKind.Number ? rune.Value is >= '0' and <= '9' : !Rune.IsControl(rune);

    // ---- What is seen

    private void Show()
    {
        if (_text == null) return;
        // One dot for each rune keeps the indices of the hidden text valid for the shown one.
        _text.Content = Kind == InputKind.Password ? new string('•', _runes.Count) : Content;
        _placeholder?.SetActive(_runes.Count == 0);
        _blinkFrom = Time.UnscaledNow;

        bool focused = Focused == this;
        _caretMark.GameObject.SetActive(focused);
        _selectionMark.GameObject.SetActive(focused && HasSelection);
        if (!focused)
        {
            _text.Rect.AnchoredPosition = _text.Rect.AnchoredPosition with { X = 0 };
            return;
        }

        // A text longer than the field slides so that the caret stays in sight.
        float width = _text.Rect.Width - CaretWidth, caret = EdgeOf(_caret), slide = _text.Rect.AnchoredPosition.X;
        // Keeps slide + caret between 0 and width. With width 100 and the caret at 130, a slide of
        // 0 becomes -30.
        slide = Math.Clamp(slide, -caret, width - caret);
        // Then leaves no needless room on the right: with width 100, a slide of -50 becomes -10
        // once the text is only 110 wide.
        slide = Math.Min(0, Math.Max(slide, width - Math.Max(width, EdgeOf(_runes.Count))));
        _text.Rect.AnchoredPosition = _text.Rect.AnchoredPosition with { X = slide };

        float height = _text.FontSize * 1.2f;
        // The marks are siblings of the text, so its slide has to be added.
        Mark(_caretMark, slide + caret, CaretWidth, height);
        Mark(_selectionMark, slide + EdgeOf(First), EdgeOf(Last) - EdgeOf(First), height);
    }

    private static void Mark(Image mark, float x, float width, float height)
    {
        mark.Rect.AnchoredPosition = new Vector2(x, 0);
        mark.Rect.SizeDelta = new Vector2(width, height);
    }

    /// <summary>Where the character at this index begins, from the text's left edge.</summary>
    private float EdgeOf(int index)
    {
        IReadOnlyList<PlacedGlyph> glyphs = _text.Layout.Glyphs;
        if (glyphs.Count == 0) return 0;
        // The index past the last glyph takes that glyph's right side.
        Box box = _text.BoxOf(glyphs[Math.Min(index, glyphs.Count - 1)]);
        return (index < glyphs.Count ? box.X : box.Right) - _text.Rect.Area.X;
    }
}
