namespace Kestrune.Client;

/// <summary>A way from the main screen into a feature: when it is there, what waits behind it, and what a tap does.</summary>
/// <param name="Flag">What its button reports.</param>
/// <param name="Module">The gate that it waits for; 0 for none.</param>
internal sealed record MainEntrance(string Flag, GameObject Button, int Module, Action Open)
{
    /// <summary>What else it needs to be shown.</summary>
    public Func<bool> Shows { get; init; } = static () => true;

    /// <summary>Not asked in the moment in which its module opens: the feature's data may still be on its way.</summary>
    public Func<bool> HasSomething { get; init; } = static () => true;

    /// <summary>Events after which it may have come or gone.</summary>
    public int[] ShowEvents { get; init; } = [];

    public EntranceDots? Dots { get; init; }

    /// <summary>Only for the tabs of the bottom menu, which stay in sight while they are locked.</summary>
    public MenuTab? Tab { get; init; }

    private bool IsOpen => Module == 0 || ModuleLockMgr.Ins.IsOpen(Module);

    /// <summary>A locked tab is seen, but calls nobody.</summary>
    public void RefreshDots() => Dots?.Refresh(IsOpen);

    public void Show(bool justOpened = false)
    {
        bool isOpen = justOpened || IsOpen;
        if (Tab != null) Tab.Lock.SetActive(!isOpen);
        else Button.SetActive(isOpen && Shows() && (justOpened || HasSomething()));
    }
}

/// <param name="LockFlag">What the lock reports.</param>
/// <param name="Close">Closes what the tab has opened.</param>
internal sealed record MenuTab(GameObject Lock, string LockFlag, Action Close);
