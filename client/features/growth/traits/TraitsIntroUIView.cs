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
    private sealed record Section(string Title, IEnumerable<int> Grades, Func<int, string> Describe);

    protected override string _resKey => "UIAssets/Traits/TraitsIntroUIView";

    private static TraitsConfigTable Traits => TraitsConfigTable.Ins;

    protected override void Open(object[] args)
    {
        _uib.RootNode.ShowRows(Traits.AllPropertys.Select(Values).Prepend(Chances()), (card, section) =>
        {
            card.Title.Content = section.Title;
            card.ChildNode.ShowRows(section.Grades, (line, grade) =>
                (line.quality.Picture, line.desc.Content) = (ItemConfigTable.Ins.GetQualityIconPath(grade), section.Describe(grade)));
        });
        Enter(_uib.popupRoot);
    }

    protected override void AddEvent() => Listen(_uib.CloseBtn.onClick, (_, _) => Leave(_uib.popupRoot));

    private static Section Chances() => new("各级别获得概率", Traits.AllQualitys,
        grade => (Traits.GetQualityRate(grade) / 10000f).ToString("G7", CultureInfo.InvariantCulture) + "%");

    private static Section Values(int attrId) => new(AttrUtil.AttrName(attrId), Traits.AllQualitys.Reverse(),
        grade => BonusText.Line(attrId, Traits.GetPropertyValue(attrId, grade)));
}
