namespace Kestrune.Client;

/// <summary>Companions or skills, as the views that they share see them.</summary>
public interface ISlotMgr
{
    CollectibleKind Kind { get; }
    SlotEvents Events { get; }
    int CurState { get; }
    int WaitUnlockSlotIndex { get; set; }

    Holding GetHolding(int itemId);
    int GetDress(int index);
    int GetDressedIndex(int itemId);
    bool IsSlotLock(int index);
    string GetSlotLockTips(int index);
    bool CanAnyLevelUp();
    bool HasBatchReddot();
    long GetOwnedAttrVal();

    void LevelUp(int itemId);
    void LevelUpAll();
    void Merge(int itemId);
    void PutOn(int itemId, int index);
    void TakeOff(int index);
}

/// <summary>The ids of the events that companions and skills each have.</summary>
/// <param name="Upgrade">With item and level: something in a slot has risen.</param>
/// <param name="SlotUnlock">With the slot.</param>
public sealed record SlotEvents(int Inited, int Upgrade, int Change, int Reddot, int Dress, int SlotUnlock);
