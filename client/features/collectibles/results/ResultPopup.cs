/*
 * Reveals a list of results as copies of one template entry, added by a routine while the window
 * is already up. Open clears the previous run, sizes the window for the whole list and starts
 * Reveal, which calls Add for each result; a subclass writes the contents in Fill. The flag
 * _isOpened joins the two sides: the button does nothing until Reveal has set it.
 */
using System.Numerics;

namespace Kestrune.Client;

public abstract class ResultPopupBinding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public GameObject Entry = null!;
    public ScrollViewNevigation Nevigation = null!;
    public FlagButton SureBtn = null!;
}

/// <summary>Reveals the results of growth one by one, and can't be closed before the last.</summary>
/// <param name="layout">How its entries lie, and when the list follows them.</param>
public abstract class ResultPopup<TBinding, TResult>(ResultLayout layout) : BaseUI<TBinding> where TBinding : ResultPopupBinding, new()
{
    private const float GrowSeconds = 0.04f, PauseSeconds = 0.1f;

    /// <summary>What the window needs around its list.</summary>
    private const float FrameHeight = 250;

    private readonly List<GameObject> _entries = [];
    private Routine? _reveal;
    private bool _isOpened;

    protected abstract void Fill(GameObject entry, TResult result);

    protected override void AddEvent() => Listen(_uib.SureBtn.onClick, (_, _) =>
    {
        if (_isOpened) Dismiss(_uib.popupRoot);
    });

    /// <summary>[list of results]</summary>
    protected override void Open(object[] args)
    {
        var results = (List<TResult>)args[0];
        // The old routine stops first, or it would go on adding entries to the list that is
        // cleared here.
        _reveal?.Stop();
        foreach (GameObject entry in _entries) GameObject.Destroy(entry);
        _entries.Clear();

        // Seven results in five columns make (7 + 4) / 5 = 2 rows; at 152 each the height is 250 +
        // 304 = 554.
        _uib.popupRoot.Size = _uib.popupRoot.Size with { Y = FrameHeight + layout.HeightOf(results.Count) };
        Enter(_uib.popupRoot);
        SoundMgr.Ins.PlayByAudioId(SoundId.RewardMany);
        _reveal = _uib.StartRoutine(Reveal(results));
    }

    private IEnumerator<Wait> Reveal(List<TResult> results)
    {
        _isOpened = false;
        foreach ((int index, TResult result) in results.Index())
        {
            GameObject entry = Add(result);
            yield return Wait.Frame;
            if (layout.Follows(index) || index == results.Count - 1) _uib.Nevigation.Nevigate(entry.Rect);
            yield return Wait.Seconds(PauseSeconds);
        }
        yield return Wait.Frame;
        // An empty list gets here after a single frame, so it can be closed too.
        _isOpened = true;
    }

    private GameObject Add(TResult result)
    {
        GameObject entry = _uib.Entry.Copy(_uib.Entry.Transform.Parent!);
        _entries.Add(entry);
        entry.SetActive(true);
        Fill(entry, result);
        Curtain.Cover(entry);
        entry.Transform.LocalScale = Vector3.Zero;
        Tween.Scale(entry.Transform, 1, GrowSeconds);
        SoundMgr.Ins.PlayByAudioId(SoundId.RevealItem);
        return entry;
    }
}
