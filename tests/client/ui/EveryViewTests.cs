using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Engine;
using Kestrune.GameEvent;

namespace Kestrune.Tests.Client.UI;

/// <summary>Opens every view of the client the way a player would meet it; a new one joins by itself.</summary>
public class EveryViewTests : ClientTest
{
    public static TheoryData<string> Views => [.. typeof(UIRoot).Assembly.GetTypes()
        .Where(t => t.IsSubclassOf(typeof(UIContainer)) && !t.IsAbstract && !t.IsSubclassOf(typeof(PendingView)))
        .Select(t => t.Name).Order()];

    [Theory]
    [MemberData(nameof(Views))]
    public void Opens_refreshes_hides_returns_and_closes(string name)
    {
        var faults = new List<string>();
        void Hear(LogLevel level, string line)
        {
            if (level == LogLevel.Error) faults.Add(line);
        }
        Action<object> before = LogUtil.Error;
        LogUtil.Error = line => faults.Add($"{line}");
        Log.Written += Hear;
        try
        {
            Type type = typeof(UIRoot).Assembly.GetTypes().Single(t => t.Name == name);
            OpenAndClose(type);
            // The first one may have brought managers and filled pools; from then on nothing may stay behind.
            (int Objects, int Listeners) left = (CountObjects(), EventDispatcher.ListenerCount);
            OpenAndClose(type);
            Assert.Equal(left, (CountObjects(), EventDispatcher.ListenerCount));
        }
        finally
        {
            Log.Written -= Hear;
            LogUtil.Error = before;
        }
        Assert.Empty(faults);
    }

    private static void OpenAndClose(Type type)
    {
        var view = (UIContainer)Activator.CreateInstance(type)!;
        Show(view);
        Assert.True(view.HasLoad, "it did not open");
        GameObject root = view.transform!.GameObject;
        Assert.Empty(root.GetComponentsInChildren<Text>().Where(IsCutOff).Select(Place));
        Show(view);
        view.Close(false);
        Play(0.5f);
        Assert.False(root.ActiveInHierarchy);
        Show(view);
        Assert.True(root.ActiveInHierarchy);
        view.Close(true);
        Play(0.5f);
        Assert.Null(view.transform);
    }

    /// <summary>Whether letters reach beyond the text's rectangle, although they were made smaller.</summary>
    private static bool IsCutOff(Text text)
    {
        // Lines are taller than their letters.
        Box room = text.Rect.Area;
        room = new Box(room.X - 3, room.Y - 12, room.Width + 6, room.Height + 24);
        return text.Layout.Glyphs.Select(text.BoxOf).Any(letter => letter.X < room.X || letter.Right > room.Right || letter.Y < room.Y || letter.Top > room.Top);
    }

    private static string Place(Text text) => $"{text.GameObject.Node?.File}:{text.GameObject.Node?.Line}  no room for \"{text.Content}\"";

    private static int CountObjects() => SceneTree.Roots.Sum(root => root.GetComponentsInChildren<Transform>(includeInactive: true).Count);

    private static void Show(UIContainer view)
    {
        view.Show(view.SampleArgs);
        Play(0.5f);
        FrameRenderer.Collect();
    }
}
