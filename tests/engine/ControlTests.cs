/*
 * Drives lists, toggles, input fields and a slider through PointerInput and Keyboard, as a player
 * would, and checks what they hold afterwards. Drag, Type and Press play frames after their input,
 * so the controls have acted on it before a test asserts. Points are measured from the middle of
 * the canvas with y upwards, so a list 400 high reaches from 200 down to -200.
 */
using System.Numerics;

namespace Kestrune.Tests.Engine;

public class ControlTests : SceneTest
{
    private T New<T>(Transform parent, float width, float height, string? name = null) where T : Component, new()
    {
        GameObject it = GameObject.NewRect(name ?? typeof(T).Name, parent);
        it.Rect.SizeDelta = new Vector2(width, height);
        return it.AddComponent<T>();
    }

    /// <summary>Ten buttons of 100 in a window of 400.</summary>
    private ScrollView NewList(out Button[] rows)
    {
        RectTransform view = GameObject.NewRect("View", Canvas.Transform).Rect;
        view.SizeDelta = new Vector2(300, 400);
        var column = New<ColumnLayout>(view, 300, 1000, "Content");
        rows = new Button[10];
        for (int i = 0; i < rows.Length; i++)
        {
            New<HitArea>(column.Transform, 300, 100).RaycastTarget = true;
            // The row made in the line above is the child with index i, since the column has no
            // other children.
            rows[i] = column.Rect.GetChild(i).GameObject.AddComponent<Button>();
        }
        var scroll = view.GameObject.AddComponent<ScrollView>();
        Play(0.02f);
        // Position 1 is the upper end and 0 the lower. 1000 of rows in a window of 400 leave 600
        // to scroll, by which the tests reckon their positions.
        scroll.VerticalPosition = 1;
        return scroll;
    }

    /// <summary>
    /// Leaves the finger down, so that a test can look at the list while it is held; the caller
    /// releases it. Ten frames of 0.02 seconds make the pull last 0.2 seconds.
    /// </summary>
    private static void Drag(Vector2 from, Vector2 to, int frames = 10)
    {
        PointerInput.Press(from);
        for (int i = 1; i <= frames; i++)
        {
            PointerInput.Move(Vector2.Lerp(from, to, i / (float)frames));
            Play(0.02f);
        }
    }

    [Fact]
    public void A_list_follows_the_finger_glides_on_and_comes_back_from_beyond_its_end()
    {
        ScrollView list = NewList(out Button[] rows);
        int clicks = 0;
        foreach (Button row in rows) row.onClick.AddListener(() => clicks++);

        Drag(new(0, -100), new(0, 100));
        float dragged = list.VerticalPosition;
        // A pull of 200 out of 600 leaves 1 - 200 / 600 = 0.667.
        Assert.InRange(dragged, 0.6f, 0.7f);
        PointerInput.Release(new(0, 100));
        Play(0.2f);
        Assert.True(list.VerticalPosition < dragged - 0.05f, "a throw goes on");

        // Two pulls of 340 make 680, more than the 600 there are, so the list passes its upper end
        // from wherever the throw has left it.
        Drag(new(0, 150), new(0, -190));
        Drag(new(0, 150), new(0, -190));
        PointerInput.Release(new(0, -190));
        Play(0.02f);
        Assert.True(list.VerticalPosition > 1, "rubber band");
        Play(1);
        Assert.Equal(1, list.VerticalPosition, 0.001f);
        // The pulls began on rows too, but none of them may count as a click.
        Assert.Equal(0, clicks);

        Tap(new Vector2(0, 150));
        Assert.Equal(1, clicks);
    }

    /// <summary>In a slow frame a finger comes and goes without a move.</summary>
    [Theory]
    [InlineData(8, 1)]
    [InlineData(40, 0)]
    public void Within_one_frame_a_tap_clicks_a_row_and_a_flick_does_not(float way, int expected)
    {
        NewList(out Button[] rows);
        int clicks = 0;
        rows[0].onClick.AddListener(() => clicks++);
        SeeIt();
        // The first row reaches from 200 down to 100, so both 128 and 160 still lie on it, and
        // only the length of the way tells a tap from a flick.
        PointerInput.Press(new(0, 120));
        PointerInput.Release(new(0, 120 + way));
        Play(0.02f);
        Assert.Equal(expected, clicks);
    }

    [Theory]
    [InlineData(-116, 0.5f)]
    [InlineData(-400, 0)]
    public void A_list_goes_where_its_thumb_is_pulled_and_stays_there(float way, float position)
    {
        ScrollView list = NewList(out _);
        Play(0.02f);
        // The thumb lies at the right edge, which is at 150. A pull of 116 is about half of its
        // whole way; 400 is more than all of it, and the list stops at 0.
        Vector2 thumb = new(145, 150), end = thumb + new Vector2(0, way);
        Drag(thumb, end);
        Assert.Equal(position, list.VerticalPosition, 0.01f);
        PointerInput.Release(end);
        // Unlike a throw of the rows, a released thumb doesn't glide on.
        Play(0.5f);
        Assert.Equal(position, list.VerticalPosition, 0.01f);
    }

    [Fact]
    public void Only_the_left_button_pulls()
    {
        ScrollView list = NewList(out _);
        PointerInput.Press(default, PointerButton.Right);
        PointerInput.Move(new(0, 50));
        PointerInput.Move(new(0, 150));
        Play(0.02f);
        Assert.Equal(1, list.VerticalPosition);
    }

    /// <summary>A window can hear the wheel while its screen takes one picture a second.</summary>
    [Theory]
    [InlineData(0.02f)]
    [InlineData(1)]
    public void The_wheel_stops_at_the_ends(float frame)
    {
        ScrollView list = NewList(out _);
        Turn(-2);
        // Two lines move the list by 220, so one moves it by 110; the 50 lines below would be 5500
        // and must stop at the end.
        Assert.Equal(1 - 220 / 600f, list.VerticalPosition, 0.01f);
        Turn(-50);
        Assert.Equal(0, list.VerticalPosition, 0.001f);

        void Turn(float lines)
        {
            PointerInput.Scroll(new(0, 0), lines);
            // The count of steps is the same for both frame lengths, so a glide that overshoots in
            // steps of a whole second would show.
            for (int i = 0; i < 25; i++) MainLoop.Step(frame, waited: frame);
        }
    }

    [Fact]
    public void A_group_has_one_toggle_on()
    {
        New<ToggleGroup>(Canvas.Transform, 720, 100);
        Transform group = Canvas.Transform.GetChild(0);
        var toggles = new Toggle[2];
        var log = new List<string>();
        for (int i = 0; i < 2; i++)
        {
            // Taken inside the loop, because the listener would otherwise see the shared i, which
            // is 2 by the time of the taps.
            string name = $"{i}";
            var hit = New<HitArea>(group, 100, 100);
            hit.Rect.AnchoredPosition = new Vector2(i * 200, 0);
            toggles[i] = hit.GameObject.AddComponent<Toggle>();
            toggles[i].onValueChanged.AddListener(on => log.Add(name + on));
        }
        SeeIt();
        Tap(toggles[0]);
        Tap(toggles[1]);
        Tap(toggles[1]);
        // The toggle that goes off reports before the one that comes on, and tapping the one that
        // is on changes nothing.
        Assert.Equal(["0True", "0False", "1True"], log);
    }

    private InputField NewField()
    {
        var hit = New<HitArea>(Canvas.Transform, 300, 60);
        // The password test reads from this child what the field shows, which differs there from
        // its Content.
        New<Text>(hit.Transform, 280, 40, "Text");
        SeeIt();
        return hit.GameObject.AddComponent<InputField>();
    }

    private static void Type(string text)
    {
        foreach (char c in text) Keyboard.Type(c);
        Play(0.02f);
    }

    private static void Press(Key key, bool control = false)
    {
        Keyboard.Control = control;
        Keyboard.Press(key);
        Play(0.02f);
        Keyboard.Control = false;
    }

    [Fact]
    public void A_field_takes_composed_text_edits_it_and_knows_the_clipboard()
    {
        InputField field = NewField();
        field.Limit = 6;
        string? done = null;
        field.onEndEdit.AddListener(text => done = text);

        // Nothing has been tapped yet, so the field has no focus and the text is lost.
        Type("忽略");
        Assert.Equal("", field.Content);
        Tap(field);
        Type("勇者无双");
        // The cursor steps back over the last letter, so Backspace removes the third.
        Press(Key.Left);
        Press(Key.Backspace);
        Assert.Equal("勇者双", field.Content);
        Press(Key.A, control: true);
        Press(Key.X, control: true);
        Assert.Equal("", field.Content);
        Press(Key.V, control: true);
        Press(Key.V, control: true);
        // Three letters pasted three times would make nine; the limit of six leaves no room for
        // the third paste.
        Press(Key.V, control: true);
        Assert.Equal("勇者双勇者双", field.Content);
        // A tap beside the field ends the editing: onEndEdit fires, and later strokes no longer
        // arrive.
        Tap(new Vector2(0, 300));
        Assert.Equal("勇者双勇者双", done);
        Type("x");
        Assert.Equal("勇者双勇者双", field.Content);
    }

    [Fact]
    public void The_strokes_of_one_slow_frame_keep_their_order_and_what_was_held_with_them()
    {
        InputField field = NewField();
        Tap(field);
        Keyboard.SetClipboard("码");
        Keyboard.Type('a');
        Keyboard.Type('b');
        Keyboard.Press(Key.Backspace);
        // Control is held for V alone and is up again before the frame is played. If it were read
        // only in the frame, nothing would be pasted.
        Keyboard.Control = true;
        Keyboard.Press(Key.V);
        Keyboard.Control = false;
        Type("c");
        Assert.Equal("a码c", field.Content);
    }

    [Fact]
    public void A_number_field_takes_digits_and_a_password_can_not_be_copied()
    {
        InputField field = NewField();
        field.Kind = InputKind.Number;
        Tap(field);
        Type("1a2");
        Assert.Equal("12", field.Content);
        // The content stays "12" when the kind changes, hence the two dots at the end.
        field.Kind = InputKind.Password;
        Keyboard.SetClipboard("before");
        Press(Key.A, control: true);
        Press(Key.C, control: true);
        Assert.Equal("before", Keyboard.GetClipboard());
        Assert.Equal("••", field.GetComponent<InputField>()!.Transform.Find("Text")!.GetComponent<Text>()!.Content);
    }

    [Fact]
    public void A_slider_is_pulled_by_its_handle_and_jumps_elsewhere()
    {
        var bar = New<HitArea>(Canvas.Transform, 240, 40);
        New<HitArea>(bar.Transform, 40, 40, "Handle");
        var slider = bar.GameObject.AddComponent<Slider>();
        slider.Max = 10;
        slider.WholeNumbers = true;
        SeeIt();
        // A handle of 40 in a bar of 240 moves its middle from -100 to 100. Grabbed 10 beside its
        // middle and pulled by 100 of those 200, it gives 5; centring it under the finger would
        // give 5.5.
        Drag(new(-90, 0), new(10, 0));
        Assert.Equal(5, slider.Value);
        PointerInput.Release(new(10, 0));
        Play(0.02f);
        Tap(new Vector2(100, 0));
        Assert.Equal(10, slider.Value);
    }
}
