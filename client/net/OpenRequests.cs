using Google.Protobuf.Collections;
using Kestrune.Protocol;

namespace Kestrune.Network;

/// <summary>
/// Requests that have left and may come to nothing: the link can lose them, and a full disk can refuse them. Those of the kind
/// <see cref="RequestKind.Again"/> are asked again, with a resumed session or after a while, under their old number. By it the
/// server knows one that it has already settled.
/// </summary>
/// <param name="waiting">The requests that are to leave next.</param>
internal sealed class OpenRequests(Queue<ByteBuf> waiting)
{
    /// <summary>More than leave between two beats. A server that never says what it has heard is not told a whole evening again.</summary>
    private const int MostOpen = 64;

    private const float RefusedSeconds = 3, TroubleSeconds = 2 * RefusedSeconds;

    private readonly List<ByteBuf> _open = new(MostOpen), _refused = [];
    private double _askAt, _troubleUntil;

    public void Clear()
    {
        _open.Clear();
        _refused.Clear();
        _troubleUntil = 0;
    }

    /// <summary>
    /// Has a request leave in its turn. It may build on what is to be asked again, as the next fight on the last one's result, and
    /// so comes after it. A second tap for the same comes to nothing.
    /// </summary>
    public void Add(ByteBuf request)
    {
        if (_refused.Count == 0) waiting.Enqueue(request);
        else if (!IsRepeatable(request) || !_refused.Exists(request.IsSameAs)) _refused.Add(request);
    }

    public void Leaves(ByteBuf request)
    {
        if (!IsRepeatable(request) || _open.Contains(request)) return;
        if (_open.Count == MostOpen) _open.RemoveAt(0);
        _open.Add(request);
    }

    /// <summary>False for the no to a request that is asked again: whoever waits for the answer goes on waiting.</summary>
    public bool Hear(ByteBuf frame)
    {
        int number = frame.BufClientNo;
        if (number <= 0) return true;
        if (frame.BufResult != ServerFrame.NotStored)
        {
            Take(_open, number);
            Take(_refused, number);
            return true;
        }
        if (Take(_open, number) is { } refused)
        {
            if (_refused.Count == 0) _askAt = Time.UnscaledNow + RefusedSeconds;
            _refused.Add(refused);
            // While the trouble lasts, the others have to be refused, too: the player is told of each.
            while (Time.UnscaledNow > _troubleUntil && waiting.TryDequeue(out ByteBuf? next)) _refused.Add(next);
            _troubleUntil = Time.UnscaledNow + TroubleSeconds;
        }
        return frame.BufType == (int)Game.TipsInfo || Find(_refused, number) < 0;
    }

    /// <summary>The server has settled these, and its answers came before this word of them.</summary>
    public void Settle(RepeatedField<int> numbers)
    {
        for (int i = _open.Count - 1; i >= 0; i--)
            if (numbers.Contains(_open[i].BufClientNo)) _open.RemoveAt(i);
    }

    /// <summary>What a lost link may have taken with it.</summary>
    public ByteBuf[] Lost() => [.. _open];

    /// <summary>Lets what was refused some time ago leave again.</summary>
    public void AskAgain()
    {
        if (_refused.Count == 0 || Time.UnscaledNow < _askAt) return;
        _refused.ForEach(waiting.Enqueue);
        _refused.Clear();
    }

    private static bool IsRepeatable(ByteBuf request) => request.BufClientNo > 0 && (RequestKinds.Of(request) & RequestKind.Again) != 0;

    private static ByteBuf? Take(List<ByteBuf> requests, int number)
    {
        int at = Find(requests, number);
        if (at < 0) return null;
        ByteBuf request = requests[at];
        requests.RemoveAt(at);
        return request;
    }

    private static int Find(List<ByteBuf> requests, int number) => requests.FindIndex(request => request.BufClientNo == number);
}
