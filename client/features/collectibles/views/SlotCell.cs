/*
 * Draws one slot of an ISlotMgr, through Show in a panel and through Offer in a chooser. Both go
 * through ShowDressItem, which sets the pictures and the level and returns whether the slot is
 * filled; each caller then switches its own extra parts by that answer. The cell keeps no game
 * state and wires no clicks, so the owning view has to listen and to draw it again after a change.
 */
namespace Kestrune.Client;

/// <summary>A slot for a companion or a skill: locked, empty or filled.</summary>
public sealed class SlotCell : UIParts
{
    private const string UnlockAnimation = "Ui_Animation/GSystem_Common_unlock_001";

    public Image quality = null!, icon = null!, add = null!;
    public Text level = null!;
    public AnimatedButton sub = null!;
    public GameObject arrow = null!, light = null!;

    public AnimatedButton Button => GetComponent<AnimatedButton>()!;

    /// <summary>In a panel, where what it holds can be taken off.</summary>
    public void Show(ISlotMgr mgr, int index) => sub.GameObject.SetActive(ShowDressItem(mgr, index, "lv."));

    /// <summary>In a chooser, where what it holds can be replaced.</summary>
    public void Offer(ISlotMgr mgr, int index)
    {
        bool isFilled = ShowDressItem(mgr, index, "LV.");
        Button.interactable = isFilled;
        light.SetActive(isFilled);
        // The arrow goes by the lock alone, so an open but empty slot shows it while its button
        // stays off.
        arrow.SetActive(!mgr.IsSlotLock(index));
    }

    public void PlayUnlock() => SpriteUtil.LoadSpineAsync(Transform, UnlockAnimation, _ => SoundMgr.Ins.PlayByAudioId(SoundId.Unlock));

    /// <summary>True if it holds something.</summary>
    private bool ShowDressItem(ISlotMgr mgr, int index, string levelPrefix)
    {
        bool isLocked = mgr.IsSlotLock(index);
        // A locked slot is treated as empty without asking for its dress. From here on id 0 covers
        // both cases, and only the picture in add tells them apart.
        int id = isLocked ? 0 : mgr.GetDress(index);
        quality.Picture = Frame(mgr.Kind, id);
        add.Picture = isLocked ? GameConfig.Image_Suo_Gray : GameConfig.Image_Jia_Gray;
        add.GameObject.SetActive(id == 0);
        icon.GameObject.SetActive(id != 0);
        level.Content = id == 0 ? "" : $"{levelPrefix}{mgr.GetHolding(id).Level}";
        if (id != 0) icon.Picture = ItemConfigTable.Ins.GetZhuangBeiIconPath(id);
        return id != 0;
    }

    private static string Frame(CollectibleKind kind, int id)
    {
        ItemConfigTable items = ItemConfigTable.Ins;
        // Companion frames are looked up by quality, with -1 for an empty slot; for other kinds an
        // empty slot has a gray frame of its own.
        if (kind.Category == ItemConfigTable.Category_Companion)
            return items.GetCompanionDKIconPath(id == 0 ? -1 : items.GetQuality(id));
        return id == 0 ? items.GetGrayDKIconPath() : items.GetGradeDKByItemId(id);
    }
}
