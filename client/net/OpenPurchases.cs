using Kestrune.Protocol;

namespace Kestrune.Network;

/// <summary>Requests of the kind <see cref="RequestKind.Once"/> that have no answer yet.</summary>
internal sealed class OpenPurchases
{
    private readonly List<(ByteBuf Request, double Since)> _open = [];

    /// <summary>When the heartbeats took their turn that are awaited. A slow line has several of them under way.</summary>
    private readonly Queue<double> _beats = [];

    /// <summary>False for the repetition of one that is open.</summary>
    public bool Admit(ByteBuf request) => (RequestKinds.Of(request) & RequestKind.Once) == 0 || TryOpen(request);

    private bool TryOpen(ByteBuf request)
    {
        if (_open.Exists(open => IsRepeated(open.Request, request))) return false;
        _open.Add((request, Time.UnscaledNow));
        return true;
    }

    /// <summary>A tip is how the server refuses, and it does not say what.</summary>
    public void Hear(Game code)
    {
        for (int i = _open.Count - 1; i >= 0; i--)
            if (code == Game.TipsInfo || code == AnswerTo((Game)_open[i].Request.BufType)) _open.RemoveAt(i);
    }

    /// <summary>A heartbeat is to leave, behind all that is open.</summary>
    public void Beat() => _beats.Enqueue(Time.UnscaledNow);

    /// <summary>
    /// The first of these heartbeats is answered, and so the server has answered all that left before it. What is still open then
    /// went down with a link.
    /// </summary>
    /// <returns>Whether anything was.</returns>
    public bool HearBeat() => _beats.TryDequeue(out double beatAt) && _open.Count > 0 && Forget(beatAt) > 0;

    /// <summary>There is another link, on which only these heartbeats are still to leave.</summary>
    public void Resume(int waitingBeats)
    {
        while (_beats.Count > waitingBeats) _beats.Dequeue();
    }

    public void Clear()
    {
        _open.Clear();
        _beats.Clear();
    }

    private int Forget(double until) => _open.RemoveAll(open => open.Since <= until);

    /// <summary>Whatever he has locked meanwhile, another roll would take away traits that he has not seen.</summary>
    private static bool IsRepeated(ByteBuf open, ByteBuf request) =>
        (Game)request.BufType == Game.TraitRefresh ? open.BufType == request.BufType : open.IsSameAs(request);

    private static Game AnswerTo(Game request) => request == Game.ShopRefresh ? Game.ShopList : request;
}
