/*
 * Pages through a summon's levels and shows the grade chances of each. Open stores the summon and
 * the player's own level, reads the highest level and shows the player's own first. NextAdd and
 * NextSub then move curLevel by one through ShowLevel, which refills the texts and rows.
 */
namespace Kestrune.Client;

public sealed class ShopProbabilityUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public GameObject addBtn = null!, subBtn = null!;
    public Text levelTxt = null!, standingTxt = null!;
    public LevelItem levelItems = null!;
}

/// <summary>The chances of a summon's grades, level by level. Opens with the summon and its level.</summary>
public sealed class ShopProbabilityUIView : BaseUI<ShopProbabilityUIBingding>
{
    private int summonType, ownLevel, curLevel, maxLevel;

    protected override string _resKey => "UIAssets/Shop/ShopProbabilityUIView";

    public override object[] SampleArgs => [SummonKind.Equipment, 6];

    protected override void AddEvent() => ListenToFlags((flag, _) =>
    {
        if (flag == "Close") Shrink(_uib.window);
        else if (flag == "NextAdd") ShowLevel(curLevel + 1);
        else if (flag == "NextSub") ShowLevel(curLevel - 1);
    });

    protected override void Open(object[] args)
    {
        (summonType, ownLevel) = ((int)args[0], (int)args[1]);
        maxLevel = SummonLevelConfigTable.Ins.GetMaxLevel(summonType);
        ShowLevel(ownLevel);
        Grow(_uib.window);
    }

    private void ShowLevel(int level)
    {
        curLevel = level;
        // Hiding the button at either end is what stops the paging at level 1 and at maxLevel.
        _uib.addBtn.SetActive(level != maxLevel);
        _uib.subBtn.SetActive(level != 1);
        if (SummonLevelConfigTable.Ins.GetConfigByLevel(summonType, level) is not { } config) return;

        _uib.levelTxt.Content = $"LEVEL {level}";
        _uib.standingTxt.Content = level == ownLevel ? "当前等级" : level < ownLevel ? "已达到" : "尚未达到";
        // The position in the parsed weights stands for the grade: index 0 is grade 1, index 1 is
        // grade 2, so the order in the config matters.
        _uib.levelItems.ShowRows(PairText.Parse(config.Weight).Index(), (row, it) => row.Show(it.Index + 1, it.Item.Count));
    }
}
