/*
 * Fills the panel for one chosen necklace from the item and necklace tables. Show redraws it from
 * the object it is given and keeps none of it, so the caller passes the necklace again after a
 * change of choice, level or tick. It writes the plain texts itself, gives the two table
 * attributes to ShowBonus, and turns the lines of Properties into rows. Null is a valid input and
 * gives an empty panel.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class NecklaceProperty : UIParts
{
    public Text Title = null!, value = null!;
}

/// <summary>The chosen necklace: what it is, what it grants, and what the next strengthening makes of that.</summary>
public sealed class NecklaceDetail : UIParts
{
    private const string EmptyFrame = "UIAssets/Atlas/Hero[hero_btn_xianglian]";

    public IconImage ShowQuality = null!, ShowIcon = null!;
    public Text ShowName = null!, ShowLevel = null!, ShowStrength = null!, ShowQualityTxt = null!;
    public AttrRowParts Property1 = null!, Property2 = null!;
    public NecklaceProperty PropertyItem = null!;
    public Toggle GouBtn = null!;
    public Transform EffectNode = null!;

    public void Show(NecklaceObj? necklace)
    {
        ItemConfigTable items = ItemConfigTable.Ins;
        ItemConfig? item = items.Find(necklace?.ConfigId ?? 0);
        ShowQuality.Picture = item == null ? EmptyFrame : items.GetQualityZhuangBeiDKPath(item.Grade);
        ShowIcon.SetIconKey(item?.Icon ?? "");
        ShowName.Content = item?.Name ?? "";
        ShowQualityTxt.Content = item == null ? "" : items.GetQualityName(item.Grade);
        ShowLevel.Content = necklace == null ? "" : $"LV.{necklace.Level}";
        // Null compares as not greater than 0, so no necklace and an unstrengthened one both leave
        // this blank.
        ShowStrength.Content = necklace?.StrengthenLevel > 0 ? $"+{necklace.StrengthenLevel}" : "";

        ShowBonus(Property1, necklace, NecklacelevelConfigTable.AttrKey1, NecklacelevelConfigTable.Ins.GetAttrVal1);
        ShowBonus(Property2, necklace, NecklacelevelConfigTable.AttrKey2, NecklacelevelConfigTable.Ins.GetAttrVal2);
        PropertyItem.ShowRows(necklace == null ? [] : Properties(necklace),
            (row, line) => (row.Title.Content, row.value.Content) = line);
    }

    public void Celebrate() => SpriteUtil.LoadEffectAsync(EffectNode, Looks.LevelUpEffect);

    private static void ShowBonus(AttrRowParts row, NecklaceObj? necklace, int attrId, Func<int, int, int> valueByGradeAndLevel)
    {
        // At reads the necklace and is therefore called only past this null check. At the top
        // there is no next value, so null is passed in place of a lookup one level higher.
        if (necklace == null) row.Show("-", "");
        else row.Show(AttrUtil.AttrName(attrId), At(necklace.TableLevel), necklace.IsAtTop ? null : At(necklace.TableLevel + 1));

        string At(int level) => BonusText.Value(attrId, valueByGradeAndLevel(necklace.Grade, level));
    }

    /// <summary>The skill first, then what the raid added; with the tick, lines of one attribute are added up.</summary>
    private IEnumerable<(string Name, string Value)> Properties(NecklaceObj necklace)
    {
        yield return (Blue($"{SkillDetailConfigTable.Ins.GetSkillName(necklace.SkillId)}伤害量"),
            Blue($"{AttrUtil.NumberShow(necklace.SkillDamage, 100, 100)}%"));

        var lines = necklace.ShowAttrs.Select(line => KeyValuePair.Create(line.AttrKey, (long)line.AttrVal));
        // With the tick, lines (5, 100), (7, 20), (5, 50) become (5, 150), (7, 20); without it all
        // three are shown. The cast to long above gives both forms one type.
        if (GouBtn.IsOn) lines = lines.AggregateBy(line => line.Key, 0L, (sum, line) => sum + line.Value);
        foreach ((int attrId, long value) in lines) yield return (AttrUtil.AttrName(attrId), BonusText.Value(attrId, value));
    }

    private static string Blue(string text) => $"<color='#15c2f6'>{text}</color>";
}
