/*
 * Fills a popup with sections of graded lines: first the chance of each grade, then one section
 * per attribute with its value in each grade. Open builds the whole list in _sections from
 * TraitsConfigTable and only then hands it to nested ShowRows calls, which fill a card per section
 * and a row per line.
 */
using System.Globalization;

namespace Kestrune.Client;

public sealed class TraitsIntroUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public TraitSection RootNode = null!;
    public FlagButton CloseBtn = null!;
}

public sealed class TraitSection : UIParts
{
    public Text Title = null!;
    public TraitGradeLine ChildNode = null!;
}

public sealed class TraitGradeLine : UIParts
{
    public IconImage quality = null!;
    public Text desc = null!;
}

/// <summary>The chance of each grade of trait, and what each attribute is worth in it.</summary>
public sealed class TraitsIntroUIView : BaseUI<TraitsIntroUIBingding>
{
    private const float WeightOfPercent = 10000;

    private readonly List<(string Title, List<(int Grade, string Desc)> Lines)> _sections = [];

    protected override string _resKey => "UIAssets/Traits/TraitsIntroUIView";

    private static TraitsConfigTable Traits => TraitsConfigTable.Ins;

    protected override void Open(object[] args)
    {
        // The list is a field, so without this a second Open on the same view would append every
        // section again.
        _sections.Clear();
        AddQualityNode();
        foreach (int attrId in Traits.AllPropertys) AddPropertyRoot(attrId);
        _uib.RootNode.ShowRows(_sections, (card, section) =>
        {
            card.Title.Content = section.Title;
            card.ChildNode.ShowRows(section.Lines, (row, line) =>
                (row.quality.Picture, row.desc.Content) = (ItemConfigTable.Ins.GetQualityIconPath(line.Grade), line.Desc));
        });
        Enter(_uib.popupRoot);
    }

    protected override void AddEvent() => Listen(_uib.CloseBtn.onClick, (_, _) => Leave(_uib.popupRoot));

    private void AddQualityNode() => _sections.Add(("各级别获得概率", [.. Traits.AllQualitys.Select(ChanceOf)]));

    /// <summary>
    /// The rate is divided by 10000 to give percent, so 12500 becomes "1.25%". The invariant
    /// culture keeps the decimal point a dot on every device.
    /// </summary>
    private static (int, string) ChanceOf(int grade) =>
        (grade, (Traits.GetQualityRate(grade) / WeightOfPercent).ToString("G7", CultureInfo.InvariantCulture) + "%");

    /// <summary>The best grade comes first.</summary>
    private void AddPropertyRoot(int attrId)
    {
        _sections.Add((AttrUtil.AttrName(attrId), []));
        foreach (int grade in Traits.AllQualitys.Reverse()) AddPropertyNode(attrId, grade);
    }

    /// <summary>
    /// Writes to the last section, so AddPropertyRoot must have added the attribute's section just
    /// before.
    /// </summary>
    private void AddPropertyNode(int attrId, int grade) =>
        _sections[^1].Lines.Add((grade, BonusText.Line(attrId, Traits.GetPropertyValue(attrId, grade))));
}
