namespace Kestrune.GamePlay;

/// <summary>
/// The living objects of one kind by slot id. Whoever ends during a pass is only queued and leaves after it, so objects
/// can end themselves and each other while all of them are stepped. Passes go by <c>for (i = 0; i &lt; Top; i++)</c>,
/// which reaches what joins in a higher slot on the way.
/// </summary>
/// <param name="end">Tears an object down that leaves.</param>
/// <param name="most">Above this many the first that is not ending yet makes room for a new one.</param>
public sealed class SlotPool<T>(Action<T> end, int most = int.MaxValue) where T : class
{
    private readonly Stack<int> _free = new();
    private readonly List<int> _ending = [];
    private T?[] _items = new T?[1024];
    private bool[] _isEnding = new bool[1024];

    /// <summary>One past the highest slot in use.</summary>
    public int Top { get; private set; }

    /// <summary>The object in a slot, none in an empty one.</summary>
    public T? this[int id] => (uint)id < (uint)Top ? _items[id] : null;

    /// <summary>Reserves a slot; the one freed last comes first.</summary>
    public int GenerateId()
    {
        if (_free.TryPop(out int id)) return id;
        if (Top >= most && FirstStaying() is { } oldest)
        {
            T leaving = _items[oldest]!;
            _items[oldest] = null;
            end(leaving);
            return oldest;
        }
        if (Top == _items.Length)
        {
            Array.Resize(ref _items, Top * 2);
            Array.Resize(ref _isEnding, Top * 2);
        }
        return Top++;
    }

    public void Put(int id, T item) => _items[id] = item;

    /// <summary>Queues an object for the end of the pass. A slot that holds something else by now is left alone.</summary>
    public void End(int id, T item)
    {
        if (this[id] != item || _isEnding[id]) return;
        _isEnding[id] = true;
        _ending.Add(id);
    }

    /// <summary>Tears down what was queued and frees its slots.</summary>
    public void Sweep()
    {
        // By index: what is torn down may queue more.
        for (int i = 0; i < _ending.Count; i++)
        {
            int id = _ending[i];
            T leaving = _items[id]!;
            _items[id] = null;
            _isEnding[id] = false;
            end(leaving);
            _free.Push(id);
        }
        _ending.Clear();
    }

    /// <summary>Tears everything down and begins anew with slot 0.</summary>
    public void Clear()
    {
        for (int i = 0; i < Top; i++)
        {
            if (_items[i] is not { } leaving) continue;
            _items[i] = null;
            end(leaving);
        }
        Array.Clear(_isEnding);
        _ending.Clear();
        _free.Clear();
        Top = 0;
    }

    private int? FirstStaying()
    {
        for (int i = 0; i < Top; i++)
            if (_items[i] != null && !_isEnding[i]) return i;
        return null;
    }
}
