/*
 * Draws one Holding onto the card and remembers it, so that the next Show can tell a level-up from
 * a plain redraw. Callers simply call Show again after a change and needn't say what changed.
 */
namespace Kestrune.Client;

/// <summary>The one item that a window is about: its picture, name, grade, level and copies.</summary>
public sealed class HoldingCard : UIParts
{
    public Image ShowQuality = null!, ShowIcon = null!, ShowLetter = null!;
    public Text ShowName = null!, ShowLevel = null!, ShowQualityTxt = null!, ShowProgressTxt = null!;
    public ImageProgress ShowProgress = null!;
    public GameObject @lock = null!;
    public Transform EffectRoot = null!;

    private Holding _shown;

    public void Show(Holding item)
    {
        ItemConfigTable items = ItemConfigTable.Ins;
        int grade = items.GetQuality(item.Id);
        ShowQuality.Picture = items.GetQualityZhuangBeiDKPath(grade);
        ShowIcon.Picture = items.GetZhuangBeiIconPath(item.Id);
        ShowLetter.Picture = items.GetQualityIconPath(grade);
        ShowName.Content = items.GetConfigItemById(item.Id)?.Name ?? "";
        ShowQualityTxt.Content = items.GetQualityName(grade);
        ShowLevel.Content = $"LV.{item.Level}";
        @lock.SetActive(!item.IsOwned);

        ShowProgress.ShowCopies(item.Copies, item.Cost);
        ShowProgressTxt.Content = $"{item.Copies}/{item.Cost}";

        // Must run before _shown is overwritten. The same id going from level 3 to 4 celebrates;
        // another item or an unchanged level doesn't. Before the first call _shown holds the
        // default id 0, so merely opening a window stays quiet.
        if (item.Id == _shown.Id && item.Level > _shown.Level) Celebrate();
        _shown = item;
    }

    private void Celebrate()
    {
        PopupMotion.Bounce(ShowQuality.Transform);

        Looks.BurstLevelUp(EffectRoot);
    }
}
