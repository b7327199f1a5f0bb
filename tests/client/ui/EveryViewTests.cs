namespace Kestrune.Tests.Client.UI;

/// <summary>With every gate open and nothing owned. A view that takes parameters shows something that he can't have yet.</summary>
public sealed class EveryViewOfANewPlayerTests() : EveryViewTest(Sample.New)
{
    public static TheoryData<string> Names => [.. Views.All.Where(view => !HasSampleArgs(view)).Select(view => view.Name)];

    /// <summary>Without asking for them: they may come from tables, which are not loaded while tests are being listed.</summary>
    private static bool HasSampleArgs(Type view) =>
        view.GetProperty(nameof(UIContainer.SampleArgs))!.DeclaringType != typeof(UIContainer);

    [Theory, MemberData(nameof(Names))]
    public void Opens_refreshes_hides_returns_and_closes(string view) => Try(view);
}

public sealed class EveryViewAfterAWeekTests() : EveryViewTest(Sample.Week)
{
    [Theory, MemberData(nameof(AllNames))]
    public void Opens_refreshes_hides_returns_and_closes(string view) => Try(view);
}

public sealed class EveryViewAtTheTopTests() : EveryViewTest(Sample.Top)
{
    [Theory, MemberData(nameof(AllNames))]
    public void Opens_refreshes_hides_returns_and_closes(string view) => Try(view);
}

public sealed class PlacesForRowsTests : GameTest
{
    [Fact]
    public void No_table_has_outgrown_the_window_that_shows_its_rows()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Assert.Equal(TreasureTypeConfigTable.Ins.Rows.Count, Parts<BaowuMainUIView, BaowuMainUIBingding>().baowuItems.Length);
        Assert.Equal(StarListConfigTable.Ins.StarList.Count, Parts<StarMMainUIView, StarMMainUIBingding>().starItemList.Length);
        Assert.Equal(BlessingListConfigTable.Ins.Rows.Count, Parts<BenedictionUIView, BenedictionUIBingding>().Items.Length);
        Assert.Equal(WheelConfigTable.Ins.GetConfigList().Count, Parts<WheelUIView, WheelUIBingding>().ItemViewList.Length);
        Assert.Equal(WeekSignInConfigTable.Ins.Rows.Count, Parts<WeekSignUIView, WeekSignUIBingding>().WeekSignItems.Length);
    }

    private static TParts Parts<TView, TParts>() where TView : UIContainer, new() where TParts : BaseUIBinding =>
        Open<TView>().transform!.GameObject.GetComponent<TParts>()!;
}

/// <summary>Opens every view of the client with a sample player's data, at 9:16 and at 9:21; a new one joins by itself.</summary>
public abstract class EveryViewTest(Sample sample) : GameTest
{
    public static TheoryData<string> AllNames => [.. Views.All.Select(view => view.Name)];

    protected void Try(string name)
    {
        EnterGame(sample);
        HoldFight();
        OpenModule([.. ModuleConfigTable.Ins.Rows.Select(module => module.TypeId)]);
        UIRoot.GetSingleUI(name)?.Close(true);

        OpenAndClose(Views.Named(name)!);
        // The first one may have brought managers and filled pools; from then on nothing may stay behind.
        (int Objects, int Listeners) left = LeftBehind();
        Screen.Resize(720, 1680);
        OpenAndClose(Views.Named(name)!);
        Assert.Equal(left, LeftBehind());
    }

    private static void OpenAndClose(Type type)
    {
        UIContainer view = Hands.Open(type);
        Assert.True(view.HasLoad, "it did not open");
        GameObject root = view.transform!.GameObject;
        Assert.Empty(Sight.CutOffTexts(root));
        Show(view);
        view.Close(false);
        Hands.Settle();
        Assert.False(root.ActiveInHierarchy);
        Show(view);
        Assert.True(root.ActiveInHierarchy);
        view.Close(true);
        Hands.Settle();
        Assert.Null(view.transform);
    }

    /// <summary>Without the idle effects of item cells: their pools have a limit, but fill as chance brings new grades.</summary>
    private static (int, int) LeftBehind()
    {
        int idleEffects = UIRoot.Instance.CacheRoot.Children.Where(it => it.GameObject.Name.StartsWith("Effect/")).Sum(Objects);
        return (Objects(UIRoot.Instance.Transform) - idleEffects, EventDispatcher.ListenerCount);

        static int Objects(Transform root) => root.GameObject.GetComponentsInChildren<Transform>(includeInactive: true).Count;
    }

    private static void Show(UIContainer view)
    {
        view.Show(view.SampleArgs);
        Hands.Settle();
        FrameRenderer.Collect();
    }
}
