/*
 * Tests the client's managers, delayed calls, launcher and stages by the order in which their
 * callbacks run. Probe managers and small stages write each callback to a shared log; a test acts,
 * calls Take, which returns the entries and empties the log, and compares. Play lets game time
 * pass, so what is logged before and after it tells immediate work from delayed work.
 */
namespace Kestrune.Tests.Client.Core;

public class ManagerTests : ClientTest
{
    /// <summary>
    /// Static because managers and stages are created by the code under test and get no reference
    /// to the test. It therefore outlives a test, and the constructor has to clear it.
    /// </summary>
    private static readonly Journal _log = [];

    public ManagerTests() => _log.Clear();

    /// <summary>
    /// Passing the class itself as T gives each probe its own Ins and puts its own name into the
    /// log.
    /// </summary>
    private abstract class Probe<T> : BaseMgr<T> where T : Probe<T>, new()
    {
        public override void AddEvent() => _log.Add($"{typeof(T).Name} made");
        public override void RemoveEvent() => _log.Add($"{typeof(T).Name} gone");
        public override void Update() => _log.Add($"{typeof(T).Name} update");
        public override void ResetData() => _log.Add($"{typeof(T).Name} reset");
    }

    private sealed class A : Probe<A>;

    private sealed class Bad : Probe<Bad>
    {
        public override void Update() => throw new InvalidOperationException("on purpose");
        public override void ResetData() => throw new InvalidOperationException("on purpose");
    }

    private sealed class C : Probe<C>
    {
        // Another manager that it needs comes first.
        public override void InitData() => _ = Needed.Ins;
    }

    private sealed class Needed : Probe<Needed>;

    [Fact]
    public void Managers_run_in_the_order_in_which_they_came_and_one_that_fails_stops_nobody()
    {
        ExpectError("on purpose");
        _ = (A.Ins, Bad.Ins, C.Ins, A.Ins);
        // The second A.Ins makes nothing new. C reads Needed.Ins in InitData, before its own
        // AddEvent, so Needed enters the order ahead of C and is also updated and reset before it.
        Assert.Equal(["A made", "Bad made", "Needed made", "C made"], _log.Take());
        MgrControl.Ins.OnUpdate();
        Assert.Equal(["A update", "Needed update", "C update"], _log.Take());
        MgrControl.Ins.ResetAllModules();
        Assert.Equal(["A reset", "Needed reset", "C reset"], _log.Take());
        // Bad throws once in the update and once in the reset, and both times the managers after
        // it still had their turn.
        Assert.Equal(2, ErrorCount);

        A.Ins.Destroy();
        MgrControl.Ins.OnUpdate();
        Assert.Equal(["A gone", "Needed update", "C update"], _log.Take());
    }

    /// <summary>A player may leave before anything of a feature has arrived, and meet some managers only later.</summary>
    [Fact]
    public void Every_manager_can_be_made_alone_updated_and_reset()
    {
        // The managers are found by reflection, so a new one is covered without being listed here.
        Type[] managers = [.. typeof(MgrControl).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(AbstractMgr)) && !t.IsAbstract)];
        foreach (Type manager in managers)
        {
            // Managers, event listeners and the connection of the previous round are dropped, so
            // that no manager passes only because an earlier one had prepared something.
            MgrControl.Ins.Clear();
            EventDispatcher.Clear();
            TcpNetworkMgr.DestroyIns();
            // Ins is a static property of the generic base, and GetProperty on the manager's own
            // type would not return an inherited static by default. The base is therefore closed
            // over the manager first.
            var instance = typeof(BaseMgr<>).MakeGenericType(manager).GetProperty("Ins")!;
            object made = instance.GetValue(null)!;
            Assert.Same(made, instance.GetValue(null));
            MgrControl.Ins.OnUpdate();
            MgrControl.Ins.ResetAllModules();
            // The second update shows that a manager also copes with the state its reset leaves
            // behind.
            MgrControl.Ins.OnUpdate();
            ((AbstractMgr)made).Destroy();
        }
    }

    [Fact]
    public void Delayed_calls_end_when_the_player_leaves()
    {
        // A delay of 0 runs within the call itself, as "now" is logged before any time has passed.
        GlobalMonoMgr.Ins.Invoke(() => _log.Add("now"), 0);
        GlobalMonoMgr.Ins.Invoke(() => _log.Add("soon"), 0.1f);
        GlobalMonoMgr.Ins.Invoke(() => _log.Add("never"), 0.5f);
        Assert.Equal(["now"], _log.Take());
        Play(0.2f);
        // At 0.2 seconds "soon" has run and "never", due at 0.5, is still waiting. The exit event
        // cancels it, so the further second of play adds nothing.
        EventDispatcher.TriggerEvent(EventID.ROLE_EXIT_GAME);
        Play(1);
        Assert.Equal(["soon"], _log.Take());
    }

    [Fact]
    public void A_lone_component_lives_on_the_object_of_its_name()
    {
        // An object with the manager's name exists before Ins is first used, and the component
        // must settle on it instead of making a second one.
        var host = new GameObject(nameof(GlobalMonoMgr));
        Assert.Equal(host, GlobalMonoMgr.Ins.GameObject);
        GlobalMonoMgr.DestroyIns();
        Assert.False(GlobalMonoMgr.IsInited());
        Play(0.02f);
        Assert.NotEqual(host, GlobalMonoMgr.Ins.GameObject);
    }

    [Fact]
    public void The_client_starts_with_the_first_scene_of_the_game_alone()
    {
        // Given the name of this other scene, the launcher creates neither its object nor a stage.
        // The call without a name starts the login stage.
        AppLauncher.OnAfterSceneLoadRuntime("Studio");
        Assert.Null(SceneTree.Find(nameof(AppLauncher)));
        Assert.Null(StageManager.Ins.GetCurStage());

        AppLauncher.OnAfterSceneLoadRuntime();
        Assert.Equal("LoginStage", StageManager.Ins.GetCurStage()!.Name());
        Assert.NotNull(UIRoot.GetSingleUI<LoginUIView>());
        Assert.NotNull(Sprites.Find("Common[common_btn]"));
    }

    // ---- Stages

    private sealed class Stage : BaseStage
    {
        protected override string _resKey => "Scenes/Scenes_Prefab/MainStageGamePlay";
        /// <summary>
        /// The two texts differ so that an Init that runs before the scene is there fails the
        /// comparison of the log.
        /// </summary>
        protected override void Init() => _log.Add(sceneRoot.Exists() ? "init" : "init without a scene");
        protected override void AddEvent() => _log.Add("listen");
        protected override void RemoveEvent() => _log.Add("unlisten");
        protected override void OnUpdate() => _log.Add("update");
        protected override void OnExit()
        {
            _log.Add("exit");
            GameObject.Destroy(sceneRoot);
        }
    }

    private sealed class Empty : BaseStage
    {
        protected override string _resKey => "";
        protected override void Init() => _log.Add("empty");
        protected override void AddEvent() { }
        protected override void RemoveEvent() { }
    }

    [Fact]
    public void A_stage_loads_under_a_fade_and_is_left_in_order()
    {
        StageManager.Ins.EnterStage<Stage>();
        // The update reaches the stage while its scene is still loading and before Init, so
        // OnUpdate must not rely on anything that Init builds.
        StageManager.Ins.Update();
        Assert.Equal(["update"], _log.Take());
        Assert.NotNull(UIRoot.GetSingleUI<LoadingFadeUIView>());
        Play(0.04f);
        Assert.Equal(["init", "listen"], _log.Take());
        Play(0.2f);
        Assert.Null(UIRoot.GetSingleUI<LoadingFadeUIView>());
        // The old stage stops listening before its exit destroys the scene, and only then does the
        // new one start. All three steps happen within this call, without any Play.
        StageManager.Ins.EnterStage<Empty>();
        Assert.Equal(["unlisten", "exit", "empty"], _log.Take());
    }

    [Fact]
    public void A_stage_that_was_left_while_loading_builds_nothing()
    {
        StageManager.Ins.EnterStage<Stage>();
        StageManager.Ins.EnterStage<Empty>();
        // The test above needs less time than this for load and fade, so a scene arriving late
        // would have shown itself by now.
        Play(0.3f);
        // RemoveEvent and OnExit run although Init and AddEvent never did, so both must cope with
        // a stage that was not built.
        Assert.Equal(["unlisten", "exit", "empty"], _log.Take());
        Assert.Null(SceneTree.FindWithTag("StageBingding"));
        Assert.Null(UIRoot.GetSingleUI<LoadingFadeUIView>());
    }

    private sealed class Lost : BaseStage
    {
        protected override string _resKey => "Scenes/nowhere";
        protected override void Init() => _log.Add("init");
        protected override void AddEvent() { }
        protected override void RemoveEvent() { }
    }

    [Fact]
    public void A_scene_that_does_not_load_can_be_tried_again()
    {
        ExpectError("failed");
        StageManager.Ins.EnterStage<Lost>();
        // Each round waits for one failed load, which adds one error and takes the fade away, and
        // then taps the button to start the next attempt. Init is not reached in either round.
        for (int tries = 1; tries <= 2; tries++)
        {
            Play(0.5f);
            Assert.Equal(tries, ErrorCount);
            Assert.Null(UIRoot.GetSingleUI<LoadingFadeUIView>());
            Tap(SceneTree.Find("btnOK")!.GetComponent<Button>()!);
        }
        Assert.Empty(_log.Take());
    }
}
