/*
 * Drives the life of a view through UIRoot: loading, opening, closing, reuse from the cache and
 * failure. The probe views write each step into one static journal, and the tests compare what
 * Take returns, which also empties it, with the expected order. Templates come from a source that
 * the constructor registers and Dispose removes. Loading takes time, so a test must call Play
 * before a view that is not cached has opened.
 */
namespace Kestrune.Tests.Client.UI;

public sealed class ViewTests : ClientTest, IDisposable
{
    private const string Key = "Tests/ProbeView", KeptKey = "Tests/KeptView";
    /// <summary>
    /// Static because UIRoot creates the views and they have no link to the test instance; the
    /// constructor clears it so that no entry passes from one test to the next.
    /// </summary>
    private static readonly Journal _log = [];
    /// <summary>
    /// Answers just for keys under "Tests/", and gives null for "Tests/Missing" to make a load
    /// fail.
    /// </summary>
    private readonly Func<string, Template?> _templates = key => key.StartsWith("Tests/") && key != "Tests/Missing"
        ? Templates.Parse("""<View layer="PopUp"><Text name="Words" /></View>""", key) : null;

    public ViewTests()
    {
        _log.Clear();
        Templates.Sources.Add(_templates);
    }

    public void Dispose()
    {
        // The sources, the parsed templates and the sprite cache outlive a test, so all three are
        // put back here.
        Templates.Sources.Remove(_templates);
        Templates.Forget();
        SpriteUtil.UICacheDic.Remove(KeptKey);
    }

    public sealed class ProbeUIBingding : BaseUIBinding
    {
        public Text Words = null!;
        /// <summary>
        /// The template holds just Words, so this field has no node; a nullable field must not stop
        /// the binding.
        /// </summary>
        public Text? Missing;
    }

    private class ProbeUIView : BaseUI<ProbeUIBingding>
    {
        protected override string _resKey => Key;
        protected override void AddEvent()
        {
            _log.Add("listen");
            Listen(EventID.MODULE_UNLOCK, () => _log.Add("heard"));
        }

        protected override void Open(object[] args) => _log.Add($"open {string.Join(' ', args)}");
        protected override void RemoveEvent()
        {
            _log.Add("end");
            // Without this call the override would replace the base's own clean-up instead of
            // adding a log entry to it.
            base.RemoveEvent();
        }

        public void Later(Action action) => After(0.1f, action);
    }

    private sealed class KeptUIView : ProbeUIView
    {
        protected override string _resKey => KeptKey;
    }

    private sealed class MissingUIView : ProbeUIView
    {
        protected override string _resKey => "Tests/Missing";
    }

    private sealed class BrokenUIView : ProbeUIView
    {
        protected override void Open(object[] args) => throw new InvalidOperationException("on purpose");
    }

    /// <summary>
    /// The second show returns the same view and only replaces the parameters. After Close(false)
    /// the instance and its listeners are kept, so the next show logs "open 3" at once, with no
    /// second "listen".
    /// </summary>
    [Fact]
    public void Shown_twice_while_loading_it_opens_once_with_the_latest_parameters()
    {
        var view = UIRoot.ShowUI<ProbeUIView>(1);
        Assert.Same(view, UIRoot.ShowUI<ProbeUIView>(2));
        Assert.Empty(_log.Take());
        Play(0.04f);
        Assert.Equal(["listen", "open 2"], _log.Take());
        Assert.Equal(UIRoot.Instance.PopUp, view.transform!.Parent);

        Transform instance = view.transform;
        view.Close(false);
        UIRoot.ShowUI<ProbeUIView>(3);
        Assert.Equal(["open 3"], _log.Take());
        Assert.Same(instance, view.transform);
    }

    /// <summary>
    /// Close(true) is final even before the template arrives: the later Show(2) on the closed view
    /// has no effect, and a new view takes its place.
    /// </summary>
    [Fact]
    public void Closed_while_loading_it_never_opens_and_the_next_one_does()
    {
        var dead = UIRoot.ShowUI<ProbeUIView>(1);
        dead.Close(true);
        dead.Show(2);
        var next = UIRoot.ShowUI<ProbeUIView>(3);
        Play(0.1f);
        Assert.Equal(["listen", "open 3"], _log.Take());
        Assert.Null(dead.transform);
        Assert.NotNull(next.transform);
    }

    [Fact]
    public void Closed_and_opened_in_one_frame_it_is_there_again()
    {
        var old = UIRoot.ShowUI<ProbeUIView>(1);
        Play(0.04f);
        old.Close(true);
        Assert.Null(old.transform);
        var fresh = UIRoot.ShowUI<ProbeUIView>(2);
        Assert.NotSame(old, fresh);
        // Ends the frame in which the old view was closed, so that anything left over from that
        // close would hit the fresh view here. The single "heard" below shows that the old
        // listener is gone.
        MainLoop.EndFrame();
        Play(0.1f);
        Assert.Equal(["listen", "open 1", "end", "listen", "open 2"], _log.Take());
        Assert.Same(fresh, UIRoot.GetSingleUI<ProbeUIView>());
        EventDispatcher.TriggerEvent(EventID.MODULE_UNLOCK);
        Assert.Equal(["heard"], _log.Take());
    }

    [Fact]
    public void What_it_started_ends_with_it()
    {
        var view = UIRoot.ShowUI<ProbeUIView>();
        Play(0.04f);
        view.Later(() => _log.Add("late"));
        view.Close(true);
        _log.Take();
        Play(0.5f);
        EventDispatcher.TriggerEvent(EventID.MODULE_UNLOCK);
        Assert.Equal(["end"], _log.Take());
    }

    [Fact]
    public void A_kept_view_is_put_away_and_taken_back()
    {
        // A key in this dictionary marks the view as kept. Its instance is there already, so the
        // view opens without a Play.
        SpriteUtil.UICacheDic[KeptKey] = Templates.Find(KeptKey)!.Instantiate(UIRoot.Instance.CacheRoot);
        var first = UIRoot.ShowUI<KeptUIView>(1);
        Transform instance = first.transform!;
        Assert.Equal(["listen", "open 1"], _log.Take());
        first.Close(true);
        Assert.Equal(["end"], _log.Take());
        Assert.Null(first.transform);
        Assert.False(instance.GameObject.ActiveInHierarchy);

        var second = UIRoot.ShowUI<KeptUIView>(2);
        Assert.Equal(["listen", "open 2"], _log.Take());
        Assert.Same(instance, second.transform);
        Play(0.1f);
        Assert.True(instance.Exists());
    }

    [Fact]
    public void Leaving_closes_every_loaded_view_but_the_named_ones()
    {
        ExpectError("on purpose");
        UIRoot.ShowUI<ProbeUIView>();
        UIRoot.ShowUI<BrokenUIView>();
        UIRoot.ShowUI<WarningUIView>("?");
        Play(0.04f);
        // Shown after the last Play, so it is still loading when the others are closed, and it
        // must survive although it is not named.
        var loading = UIRoot.ShowUI<FlyTipsUIView>("!");
        UIRoot.CloseSingleUI([nameof(WarningUIView)]);
        // One that failed to open must not stay over the login screen.
        Assert.Null(UIRoot.GetSingleUI<BrokenUIView>());
        Assert.Null(UIRoot.GetSingleUI<ProbeUIView>());
        Assert.NotNull(UIRoot.GetSingleUI<WarningUIView>());
        Assert.Same(loading, UIRoot.GetSingleUI<FlyTipsUIView>());
    }

    [Fact]
    public void A_template_that_does_not_load_is_tried_again_at_the_next_show()
    {
        ExpectError("Instantiate failed");
        var view = UIRoot.ShowUI<MissingUIView>();
        Play(0.04f);
        Assert.Same(view, UIRoot.ShowUI<MissingUIView>());
        Play(0.04f);
        // One error for each show: the failed view stays registered, and showing it again starts a
        // new load.
        Assert.Equal(2, ErrorCount);
        Assert.False(view.HasLoad);
    }
}
