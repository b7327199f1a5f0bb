/*
 * Checks the life cycle of components, routines, the order within a frame and the number of fixed
 * steps, by driving the main loop by hand. Witness components write their callbacks into one
 * static journal, which the tests and their routines write to as well. A test builds its objects,
 * empties the journal with Take, moves time on with Play or with MainLoop.Step and EndFrame, and
 * compares the lines it finds. What was written before a Take does not show up in the next one, so
 * the place of that call decides what is compared.
 */
namespace Kestrune.Tests.Engine;

public class ObjectTests : SceneTest
{
    /// <summary>
    /// Static, because the nested components and the static routine bodies write to it without a
    /// reference to the test.
    /// </summary>
    private static readonly Journal _log = [];

    /// <summary>
    /// xUnit makes a new instance for each test case, so this keeps the lines of the previous case
    /// out of the next.
    /// </summary>
    public ObjectTests() => _log.Clear();

    private sealed class Witness : Component
    {
        protected override void Awake() => Note("awake");
        protected override void OnEnable() => Note("on");
        protected override void OnDisable() => Note("off");
        protected override void OnDestroy() => Note("end");
        protected override void FixedUpdate() => Note("fixed");
        protected override void Update() => Note("update");
        protected override void LateUpdate() => Note("late");
        /// <summary>
        /// The name comes first, so a line such as "child off" tells both who was called and in
        /// which order.
        /// </summary>
        private void Note(string what) => _log.Add($"{GameObject.Name} {what}");
    }

    private static Witness New(string name, Transform? parent = null) => new GameObject(name, parent).AddComponent<Witness>();

    [Fact]
    public void A_destroyed_tree_reads_as_absent_at_once_and_ends_with_the_frame()
    {
        Witness parent = New("parent"), child = New("child", parent.Transform);
        _log.Take();
        GameObject.Destroy(parent.GameObject);
        // No frame has run since Destroy, so the answer must come from the mark on the tree and
        // not from its removal.
        Assert.False(parent.GameObject.Exists() || parent.Exists() || child.GameObject.Exists() || child.Transform.Exists());

        // What still reaches the dying tree goes with it instead of staying for ever.
        Witness late = New("late", child.Transform);
        Play(0.02f);
        Assert.False(late.GameObject.Exists());
        Assert.DoesNotContain(parent.GameObject, SceneTree.Roots);
        // The late witness was made after the last Take, so its "awake" and "on" would be among
        // the lines; only the endings matter here.
        string[] ends = [.. _log.Take().Where(line => line.EndsWith("off") || line.EndsWith("end"))];
        // Switching off goes from the parent down, the end comes from the deepest child up. The
        // late one hangs under the child, so it is the last to go off and the first to end.
        Assert.Equal(["parent off", "child off", "late off", "late end", "child end", "parent end"], ends);
        Play(0.1f);
        Assert.Empty(_log.Take());
    }

    [Fact]
    public void Callbacks_run_when_something_changes_and_only_then()
    {
        Witness parent = New("parent"), child = New("child", parent.Transform);
        _log.Take();
        parent.GameObject.SetActive(true);
        Assert.Empty(_log.Take());
        // The child goes off with its parent, so its own SetActive(false) right after is silent.
        // It also keeps the child off when the parent returns, and by the time the child is active
        // again its component is disabled. That leaves three lines for five changes.
        parent.GameObject.SetActive(false);
        child.GameObject.SetActive(false);
        parent.GameObject.SetActive(true);
        child.Enabled = false;
        child.GameObject.SetActive(true);
        Assert.Equal(["parent off", "child off", "parent on"], _log.Take());
    }

    [Fact]
    public void A_frame_has_one_order()
    {
        MainLoop.Post(() => _log.Add("posted"));
        Assets.LoadBytes("nothing").Completed += _ => _log.Add("loaded");
        Witness it = New("it");
        it.StartRoutine(Body());
        // The tween is shorter than the frame of 0.04 seconds, so it ends within this one step.
        Tween.MoveX(it.Transform, 1, 0.02f).OnComplete(() => _log.Add("tween"));
        _log.Take();
        // A frame of 0.04 seconds holds two fixed steps of 0.02, hence "it fixed" twice.
        MainLoop.Step(0.04f);
        // Written between Step and EndFrame, where the drawing belongs, to prove that a wait for
        // the end of the frame resumes after it.
        _log.Add("drawn");
        MainLoop.EndFrame();
        Assert.Equal(["posted", "loaded", "it fixed", "it fixed", "it update", "routine", "it late", "tween", "drawn", "frame end"],
            _log.Take());

        static IEnumerator<Wait> Body()
        {
            yield return Wait.Frame;
            _log.Add("routine");
            yield return Wait.FrameEnd;
            _log.Add("frame end");
        }
    }

    [Fact]
    public void One_that_fails_does_not_keep_the_others_from_running()
    {
        // Both failures below carry this text: the one in Update and the one in the condition of a
        // routine.
        ExpectError("on purpose");
        new GameObject("bad").AddComponent<Failing>();
        Witness good = New("good");
        good.StartRoutine(Waiting(() => throw new InvalidOperationException("on purpose")));
        bool done = false;
        // The assignment is itself the condition: it yields true, which ends the wait, and leaves
        // a trace that the routine after the failing one was still asked.
        good.StartRoutine(Waiting(() => done = true));
        _log.Take();
        Play(0.04f);
        Assert.Contains("good update", _log.Take());
        Assert.True(done);

        static IEnumerator<Wait> Waiting(Func<bool> condition) { yield return Wait.Until(condition); }
    }

    private sealed class Failing : Component
    {
        protected override void Update() => throw new InvalidOperationException("on purpose");
    }

    [Theory]
    [InlineData("hide")]
    [InlineData("destroy")]
    [InlineData("hide and show")]
    [InlineData("stop")]
    public void A_routine_ends_with_its_owner(string how)
    {
        Witness owner = New("owner");
        int ticks = 0;
        Routine routine = owner.StartRoutine(Ticking());
        Play(0.04f);
        // As 0.02 seconds add one tick further down, 0.04 seconds add two; the third is that of
        // the start itself, which runs the body up to its first yield.
        Assert.Equal(3, ticks);
        // Disabling the component alone does not end its routine, so a fourth tick follows.
        owner.Enabled = false;
        Play(0.02f);
        Assert.Equal(4, ticks);

        switch (how)
        {
            case "destroy": GameObject.Destroy(owner.GameObject); break;
            case "stop": owner.StopAllRoutines(); break;
            // Serves both "hide" and "hide and show"; the latter is switched on again below, which
            // must not revive the routine.
            default: owner.GameObject.SetActive(false); break;
        }
        if (how == "hide and show") owner.GameObject.SetActive(true);
        Play(0.1f);
        Assert.Equal(4, ticks);
        Assert.False(routine.IsRunning);

        IEnumerator<Wait> Ticking()
        {
            // It has no end of its own, so IsRunning can only turn false through the owner.
            for (; ; )
            {
                ticks++;
                yield return Wait.Frame;
            }
        }
    }

    [Fact]
    public void Waiting_obeys_the_time_scale_unless_it_says_otherwise()
    {
        Witness owner = New("owner");
        // At double speed 0.2 scaled seconds are over after 0.1 real ones, while RealSeconds needs
        // the second Play as well.
        Time.TimeScale = 2;
        owner.StartRoutine(After(Wait.Seconds(0.2f), "scaled"));
        owner.StartRoutine(After(Wait.RealSeconds(0.2f), "real"));
        Play(0.1f);
        Assert.Contains("scaled", _log);
        Assert.DoesNotContain("real", _log);
        Play(0.1f);
        Assert.Contains("real", _log);

        static IEnumerator<Wait> After(Wait wait, string what)
        {
            yield return wait;
            _log.Add(what);
        }
    }

    /// <summary>Fixed steps follow the game's time, whatever the frames are like; a hitch is not made up for without end.</summary>
    [Theory]
    [InlineData(1 / 144f, 1, 50)]
    [InlineData(1 / 60f, 1, 50)]
    [InlineData(0.02f, 1, 50)]
    [InlineData(0.05f, 1, 50)]
    [InlineData(0.02f, 2, 100)]
    [InlineData(0.02f, 0, 0)]
    [InlineData(1, 1, 5)]
    public void Steps_in_a_second(float frame, float scale, int expected)
    {
        New("it");
        Time.TimeScale = scale;
        // As many frames as fill one second: 144 of 1/144, 20 of 0.05, a single one of 1. That
        // single one yields 5 steps instead of 50, the most that a hitch is given.
        for (int i = (int)MathF.Round(1 / frame); i > 0; i--) MainLoop.StepUnseen(frame);
        // One step fewer is allowed, because frame lengths added up as floats may stop just short
        // of the last step.
        Assert.InRange(_log.Count(line => line == "it fixed"), expected - 1, expected);
    }

    /// <summary>A window that nobody sees gets its turn once a second. Nothing else that takes as long is made up for.</summary>
    [Theory]
    [InlineData(1, 1, 50)]
    [InlineData(0.5f, 0.5f, 5)]
    [InlineData(1, 0.1f, 5)]        // it was our own work
    [InlineData(3600, 3600, 60)]    // the machine has slept
    public void Waits_for_the_screen_are_played(float seconds, float waited, int steps)
    {
        New("it");
        Play(0.02f);
        // The first long wait after ordinary frames gets only five steps, so one is spent here and
        // the measured one is the second in a row.
        MainLoop.Step(1, waited: 1);
        Assert.Equal(steps, StepsIn(seconds, waited));
    }

    /// <summary>A window in sight hangs at times, and who does something there wants to see what comes of it.</summary>
    [Fact]
    public void A_wait_in_sight_is_not_played()
    {
        New("it");
        Play(0.02f);
        Assert.Equal([5, 50], [StepsIn(1, 1), StepsIn(1, 1)]);
        PointerInput.Press(default);
        PointerInput.Release(default);
        // After a press it takes two short answers instead of one before a wait is played in full.
        // The ordinary frame that follows sets the count back too.
        Assert.Equal([5, 5, 50], [StepsIn(1, 1), StepsIn(1, 1), StepsIn(1, 1)]);
        Play(0.02f);
        Assert.Equal(5, StepsIn(1, 1));
    }

    /// <summary>
    /// Drops older lines first, so the count covers this one frame only.
    /// </summary>
    private static int StepsIn(float seconds, float waited)
    {
        _log.Take();
        MainLoop.Step(seconds, waited);
        MainLoop.EndFrame();
        return _log.Take().Count(line => line == "it fixed");
    }

    private sealed class Walker : Component
    {
        /// <summary>
        /// At 50 steps a second this is a speed of 5 units a second.
        /// </summary>
        protected override void FixedUpdate() => Transform.LocalPosition += new System.Numerics.Vector3(0.1f, 0, 0);
    }

    [Fact]
    public void What_moves_in_steps_glides_at_any_frame_rate()
    {
        var walker = new GameObject("walker");
        walker.AddComponent<Walker>();
        walker.AddComponent<Glide>();
        // Two fixed steps, so that the walk is under way before anything is measured.
        MainLoop.StepUnseen(0.04f);
        float before = 0;
        for (int frame = 0; frame < 30; frame++)
        {
            MainLoop.Step(1 / 144f);
            float truth = walker.Transform.LocalPosition.X;
            Glide.ShowBetweenSteps();
            float seen = walker.Transform.LocalPosition.X;
            Glide.BackToTruth();
            Assert.Equal(truth, walker.Transform.LocalPosition.X);
            // 5 units a second over 144 frames are about 0.035 a frame. The true position moves by
            // 0 or 0.1, so it would fail in either case. The first frame has nothing to be
            // compared with.
            if (frame > 0) Assert.Equal(0.1f / 0.02f / 144, seen - before, 0.002f);
            before = seen;
            MainLoop.EndFrame();
        }

        // A jump is no walk: nobody flies across the screen when he is set down elsewhere.
        walker.Transform.LocalPosition = new System.Numerics.Vector3(100, 0, 0);
        Glide.ShowBetweenSteps();
        Assert.Equal(100, walker.Transform.LocalPosition.X);
        Glide.BackToTruth();
    }
}
