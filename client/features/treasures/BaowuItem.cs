/*
 * Shows the treasure worn for one type, or an add button when there is none. RefreshBaowu can be
 * called again and again: it reads the worn id from TreasureMgr, switches the buttons, light and
 * texts, and calls Float when another treasure has been put on. Either button opens the detail
 * window for the type.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>The altar of one type: the treasure that is worn floats above it in a breathing light.</summary>
public sealed class BaowuItem : UIParts
{
    private const float DimmestLight = 0.8f, FloatHeight = 18, SwayDegrees = 5;

    public FlagButton btnAddBaowu = null!, btnBaowuIcon = null!;
    public Transform lightGo = null!, iconRoot = null!;
    public IconImage baowuIcon = null!;
    public Text NameTxt = null!, LevelTxt = null!;

    public int TypeId { get; private set; }

    /// <summary>0 for none.</summary>
    public int BaowuId { get; private set; }

    public void RefreshBaowu(TreasureTypeConfig type)
    {
        // Kept before BaowuId is overwritten, so that a refresh with the same treasure, say after
        // a level gained, leaves the running movement alone.
        int before = BaowuId;
        (TypeId, BaowuId) = (type.TypeId, TreasureMgr.Ins.GetDressTreasureId(type.TypeId));
        ItemConfig? worn = ItemConfigTable.Ins.Find(BaowuId);
        btnAddBaowu.onClick.SetListener(OnBtnAddBaowuClick);
        btnBaowuIcon.onClick.SetListener(OnBtnAddBaowuClick);
        btnAddBaowu.GameObject.SetActive(worn == null);
        btnBaowuIcon.GameObject.SetActive(worn != null);
        lightGo.GameObject.SetActive(worn != null);
        baowuIcon.Picture = worn?.Icon ?? "";
        NameTxt.Content = worn?.Name ?? type.TypeDescription;
        LevelTxt.Content = worn == null ? "" : $"Lv.{TreasureMgr.Ins.GetTreasureLevel(BaowuId)}";
        if (worn != null && BaowuId != before) Float();
    }

    private void OnBtnAddBaowuClick(string flag, GameObject button)
    {
        // The detail window selects from the type's ids, so it isn't opened for a type that has
        // none. A BaowuId of 0 makes it start with the first.
        if (TreasureMgr.Ins.Catalogue.GetIdsByType(TypeId) != null) UIRoot.ShowUI<BaowuDetailUIView>(TypeId, BaowuId);
    }

    /// <summary>From rest each time, or the endless movements would pile up and drift.</summary>
    private void Float()
    {
        Transform icon = baowuIcon.Transform;
        foreach (Transform part in (Transform[])[lightGo, iconRoot, icon]) Tween.KillAll(part);
        // The loops swing between the starting value and the target: a light stopped at 0.9 would
        // breathe only between 0.9 and 0.8, not between 1 and 0.8.
        lightGo.LocalScale = Vector3.One;
        iconRoot.LocalPosition = iconRoot.LocalPosition with { Y = 0 };
        icon.LocalRotation = 0;

        Tween.Scale(lightGo, DimmestLight, 0.5f).Ease(Ease.Linear).Loop(yoyo: true).Unscaled();
        Tween.MoveY(iconRoot, FloatHeight, 1).Ease(Ease.InOutSine).Loop(yoyo: true).Unscaled();
        Tween.Rotate(icon, SwayDegrees, 1).Ease(Ease.InOutSine).Loop(yoyo: true).Unscaled();
    }
}
