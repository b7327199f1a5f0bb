/*
 * Collects figures in every frame and turns them into text once per Pause, while the panel is
 * visible. Network messages and log lines arrive through events that are held from Awake to
 * OnDestroy, and wait in two short queues until Describe reads them. Update resets the frame
 * figures after each interval, shown or not, whereas the queues carry on.
 */
using System.Text;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>
/// Shows frame times, open views, what passes over the network, the log, and which line of which template is under the
/// pointer. F1 switches it.
/// </summary>
public sealed class DebugOverlay : Component
{
    private const int Lines = 8, LongestLine = 80;
    private const float Pause = 0.25f;

    private readonly Queue<string> _messages = new(), _log = new();
    private readonly StringBuilder _text = new();
    private GameObject _ground = null!;
    private Text _facts = null!;
    private float _sinceShown, _longest;
    private int _frames;
    private long _allocated, _leastAllocated;

    /// <summary>A tester plays, not a player.</summary>
    public static bool IsHere => SceneTree.Find(nameof(DebugOverlay)).Exists();

    public static void Create() => Templates.Find("UICoreRes/DebugOverlay")?.Instantiate();

    protected override void Awake()
    {
        _ground = Transform.Find("Ground")!.GameObject;
        // The template must have a child Ground with a Facts text below it, or Awake fails here.
        _facts = _ground.Transform.Find("Facts")!.GetComponent<Text>()!;
        NetProxy.MessagePassed += OnMessage;
        Log.Written += OnLog;
    }

    protected override void OnDestroy()
    {
        // The events would otherwise go on calling a destroyed overlay.
        NetProxy.MessagePassed -= OnMessage;
        Log.Written -= OnLog;
    }

    private void OnMessage(int code, bool isSent)
    {
        // Heartbeats would push the other messages out of the few lines.
        if ((Game)code == Game.GtPlayerHeartbeat) return;
        Keep(_messages, $"{(isSent ? "▲" : "▼")} {code} {(Game)code}");
    }

    /// <summary>Any thread may write to the log.</summary>
    private void OnLog(LogLevel level, string line) => MainLoop.Post(() =>
    {
        // Markup goes before the cut and the colour is added after it, so no tag is ever cut in
        // half.
        string first = RichText.Strip(line).Split('\n')[0];
        if (first.Length > LongestLine) first = first[..LongestLine] + "…";
        Keep(_log, level switch
        {
            LogLevel.Error => $"<color=#ff8080>{first}</color>",
            LogLevel.Warning => $"<color=#ffd35c>{first}</color>",
            _ => first,
        });
    });

    private static void Keep(Queue<string> lines, string line)
    {
        lines.Enqueue(line);
        // One line in and at most one out keeps the queue at eight, with the oldest leaving first.
        if (lines.Count > Lines) lines.Dequeue();
    }

    protected override void Update()
    {
        // Only the ground is switched off, so this component still runs and hears F1 again.
        if (Keyboard.WasPressed(Key.F1)) _ground.SetActive(!_ground.ActiveSelf);
        // The least of the last frames: the others paid for this text.
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        _leastAllocated = Math.Min(_leastAllocated, allocated - _allocated);
        _allocated = allocated;
        _frames++;
        _longest = Math.Max(_longest, Time.RealDeltaTime);
        _sinceShown += Time.RealDeltaTime;
        if (_sinceShown < Pause) return;
        if (_ground.ActiveSelf) Describe();
        // Any frame of the next interval is below this, so its minimum starts afresh.
        _leastAllocated = long.MaxValue;
        _sinceShown = _longest = 0;
        _frames = 0;
    }

    private void Describe()
    {
        DrawList drawn = FrameRenderer.List;
        _text.Clear();
        // An average over the interval: 15 frames in 0.25 s show as 60. Update calls this only
        // once Pause has passed, so the divisor is not zero.
        _text.Append($"{_frames / _sinceShown:F0} 帧/秒   最长 {_longest * 1000:F1} ms   ");
        _text.AppendLine($"分配 {_leastAllocated} B/帧   {drawn.QuadCount} 四边形 / {drawn.Batches.Count} 批");
        _text.Append("界面 ").AppendJoin("  ", OpenViews()).AppendLine();
        _text.Append("指针 ").AppendLine(Describe(PointerInput.Hovered));
        _text.AppendLine().AppendJoin('\n', _messages).AppendLine().AppendLine().AppendJoin('\n', _log);
        _facts.Content = _text.ToString();
    }

    private static IEnumerable<string> OpenViews()
    {
        foreach (UILayer layer in Enum.GetValues<UILayer>())
            foreach (Transform view in UIRoot.GetLayer(layer).Children)
                if (view.GameObject.ActiveSelf) yield return view.GameObject.Name;
    }

    /// <summary>The way down to an object, and the line in which it is written.</summary>
    private static string Describe(GameObject? it)
    {
        if (!it.Exists()) return "—";
        string path = it.Name;
        // Stops before the two topmost levels: for a Button in View in Layer in Root, the path is
        // View/Button.
        for (Transform? at = it.Transform.Parent; at is { Parent.Parent: not null }; at = at.Parent)
            path = $"{at.GameObject.Name}/{path}";
        return it.Node is { } node ? $"{path}   {node.File}:{node.Line}" : path;
    }
}
