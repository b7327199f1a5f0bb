/*
 * Checks the easing curves at their middle, and tweens by playing the scene for a set time and
 * comparing the transform with the value worked out for that moment. The constructor makes a fresh
 * object, `_it`, for each test. Play moves the time on, so moves and callbacks show only after it,
 * except where Complete jumps straight to the end.
 */
using System.Numerics;

namespace Kestrune.Tests.Engine;

public class TweenTests : SceneTest
{
    private readonly Transform _it;

    public TweenTests() => _it = new GameObject("it").Transform;

    /// <summary>
    /// OutQuad at 0.5 is 1 - 0.5 * 0.5 = 0.75, OutCirc the root of 1 - 0.25. OutBack and OutElastic
    /// lie above 1 because they overshoot before they settle.
    /// </summary>
    [Theory]
    [InlineData(Ease.Linear, 0.5f)]
    [InlineData(Ease.InQuad, 0.25f)]
    [InlineData(Ease.OutQuad, 0.75f)]
    [InlineData(Ease.InOutCubic, 0.5f)]
    [InlineData(Ease.OutCirc, 0.866f)]
    [InlineData(Ease.OutBack, 1.0877f)]
    [InlineData(Ease.OutElastic, 1.0156f)]
    [InlineData(Ease.OutBounce, 0.7656f)]
    public void Curves_pass_their_known_middle(Ease ease, float middle) => Assert.Equal(middle, Easing.At(ease, 0.5f), 0.001f);

    [Fact]
    public void A_tween_starts_after_its_delay_from_where_the_object_then_is()
    {
        bool done = false;
        Tween.MoveX(_it, 10, 0.2f).Ease(Ease.Linear).Delay(0.1f).OnComplete(() => done = true);
        // Moved within the delay, so the start must be read late: at 0.2 s the tween is halfway
        // from 8 to 10; from the old 0 it would be at 5.
        _it.LocalPosition = new Vector3(8, 3, 0);
        Play(0.2f);
        Assert.Equal(9, _it.LocalPosition.X, 0.01f);
        Assert.False(done);
        Play(0.12f);
        Assert.Equal(new Vector3(10, 3, 0), _it.LocalPosition);
        Assert.True(done);
    }

    [Fact]
    public void A_destroyed_object_ends_its_tween_without_a_word()
    {
        bool done = false;
        Tween tween = Tween.Scale(_it, 2, 0.1f).OnComplete(() => done = true);
        GameObject.Destroy(_it.GameObject);
        Play(0.2f);
        Assert.False(tween.IsAlive);
        Assert.False(done);
    }

    [Fact]
    public void A_sequence_joins_inserts_and_calls_in_time()
    {
        var log = new List<string>();
        Transform other = new GameObject("other").Transform;
        // The longer joined tween sets when the step ends, so "both" comes at 0.2 s and the last
        // move runs from 0.3 to 0.4 s. InsertCall takes a time from the start and so logs first,
        // though added last.
        Tween.Sequence()
            .Append(Tween.MoveX(_it, 1, 0.1f)).Join(Tween.MoveX(other, 5, 0.2f))
            .Call(() => log.Add($"both {_it.LocalPosition.X} {other.LocalPosition.X}"))
            .Wait(0.1f)
            .Append(Tween.MoveX(_it, 2, 0.1f))
            .InsertCall(0.1f, () => log.Add($"first {_it.LocalPosition.X}"))
            .OnComplete(() => log.Add($"end {_it.LocalPosition.X}"));
        Play(0.5f);
        Assert.Equal(["first 1", "both 1 5", "end 2"], log);
    }

    [Fact]
    public void An_endless_sequence_starts_each_loop_where_the_first_began()
    {
        int loops = 0;
        Tween bob = Tween.Sequence().Append(Tween.MoveY(_it, 5, 0.1f)).Append(Tween.MoveX(_it, 5, 0.1f)).Call(() => loops++).Loop();
        // A loop lasts 0.2 s: five are over and the sixth is 0.06 s into MoveY. X would still be 5
        // if a loop began where the last one ended.
        Play(1.06f);
        Assert.Equal(5, loops);
        Assert.Equal(0, _it.LocalPosition.X);
        Assert.InRange(_it.LocalPosition.Y, 0.1f, 4.9f);
        bob.Kill();
        Play(1);
        Assert.Equal(5, loops);
    }

    [Fact]
    public void Yoyo_comes_back_and_relative_turns_add_up()
    {
        // The way back counts as the second loop: 0 to 3 in 0.2 s, then through 1 at 0.3 s to 0 at
        // 0.4 s.
        Tween.Sequence().Append(Tween.MoveX(_it, 1, 0.1f)).Append(Tween.MoveX(_it, 3, 0.1f)).Loop(2, yoyo: true);
        Tween.RotateBy(_it, 90, 0.1f).OnComplete(() => Tween.RotateBy(_it, 90, 0.1f));
        Play(0.2f);
        Assert.Equal(3, _it.LocalPosition.X, 0.001f);
        Play(0.1f);
        Assert.Equal(1, _it.LocalPosition.X, 0.01f);
        Play(0.12f);
        Assert.Equal(0, _it.LocalPosition.X);
        Assert.Equal(180, _it.LocalRotation);
    }

    [Fact]
    public void Menus_ignore_the_time_scale_and_a_pause_holds_still()
    {
        Time.TimeScale = 0;
        Tween menu = Tween.Scale(_it, 2, 0.2f).Ease(Ease.Linear).Unscaled();
        Tween fight = Tween.MoveX(_it, 2, 0.2f);
        Play(0.1f);
        // The scale is halfway from 1 to 2 here; without the pause the next 0.1 s would finish it.
        menu.Pause();
        Play(0.1f);
        Assert.Equal(1.5f, _it.LocalScale.X, 0.001f);
        Assert.Equal(0, _it.LocalPosition.X);
        Time.TimeScale = 1;
        fight.Complete();
        Assert.Equal(2, _it.LocalPosition.X);
    }

    [Fact]
    public void A_single_punch_goes_all_the_way_and_a_sideways_shake_stays_level()
    {
        Vector3 rest = _it.LocalPosition;
        Tween.PunchPosition(_it, new Vector2(0, 100), 0.4f, vibrato: 1);
        Play(0.2f);
        Assert.Equal(rest.Y + 100, _it.LocalPosition.Y, 0.1f);
        Play(0.3f);

        Tween.Shake(_it, new Vector2(20, 0), 0.4f, vibrato: 100, randomness: 0);
        Play(0.02f);
        Assert.NotEqual(rest.X, _it.LocalPosition.X);
        Assert.Equal(rest.Y, _it.LocalPosition.Y);
        Play(0.5f);
        Assert.Equal(rest, _it.LocalPosition);
    }

    [Fact]
    public void A_punch_ends_where_it_began_and_frames_allocate_nothing()
    {
        Vector3 rest = _it.LocalPosition;
        Tween.PunchPosition(_it, new Vector2(30, 0), 0.2f);
        Play(0.06f);
        Assert.NotEqual(rest, _it.LocalPosition);
        Play(0.2f);
        Assert.Equal(rest, _it.LocalPosition);

        Tween.Sequence().Append(Tween.MoveX(_it, 1, 0.3f)).Append(Tween.Scale(_it, 2, 0.3f)).Loop(-1, yoyo: true);
        // One way takes 0.6 s, so 2 s go through both tweens and both turns, and what is allocated
        // just once stays out of the count.
        Play(2);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Play(2);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
