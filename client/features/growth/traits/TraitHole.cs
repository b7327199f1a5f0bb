namespace Kestrune.Client;

/// <summary>One of the five holes: the trait's type on a ground of its grade, what it grants, and its lock.</summary>
public sealed class TraitHole : UIParts
{
    /// <summary>Of the lowest grade, an empty hole and an unreached synergy. The other grades add their number.</summary>
    public const string PlainGround = "UIAssets/Atlas/Traits[texing_bg_wupingk]";

    private const int ShiningGrade = 5;

    /// <summary>Of the blanks before an empty hole's word, which would push it off the middle.</summary>
    private const float HalfIndent = 17;

    public GameObject select = null!, rays = null!;
    public IconImage ground = null!, icon = null!, quality = null!, padlock = null!;
    public Text desc = null!;
    public Transform flash = null!;

    public FlagButton Button => GetComponent<FlagButton>()!;

    public void ShowTraits(int hole)
    {
        bool isLocked = TraitsMgr.Ins.LockStates[hole];
        select.SetActive(isLocked);
        padlock.Picture = isLocked ? "UIAssets/Atlas/Traits[texing_ico_suo2]" : "UIAssets/Atlas/Traits[texing_ico_suo]";

        TraitsConfig? trait = TraitsMgr.Ins.GetTrait(hole);
        quality.GameObject.SetActive(trait != null);
        rays.SetActive(trait?.GradeId >= ShiningGrade);
        ground.Picture = trait?.GradeId > 1 ? PlainGround.Replace("]", $"{trait.GradeId}]") : PlainGround;
        desc.Rect.AnchoredPosition = desc.Rect.AnchoredPosition with { X = trait == null ? -HalfIndent : 0 };
        if (trait == null)
        {
            (icon.Picture, desc.Content) = ("UIAssets/Atlas/Traits[texing_0]", "      空白");
            return;
        }
        icon.Picture = ItemConfigTable.Ins.GetSynergyIconPath(TraitsMgr.Ins.Items[hole].Type);
        quality.Picture = ItemConfigTable.Ins.GetQualityIconPath(trait.GradeId);
        desc.Content = BonusText.Line(trait.AttributeId, trait.Value);
    }

    public void Flash() => SpriteUtil.LoadEffectAsync(flash, "Effect/Prefab/Ui/FX_Ui_texing");
}
