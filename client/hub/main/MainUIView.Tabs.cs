namespace Kestrune.Client;

/// <summary>The bottom menu: at most one tab is selected, and what it opened closes when it is left.</summary>
public sealed partial class MainUIView
{
    private const int NoTab = -1, HeroTab = 0, CompanionTab = 1, DungeonTab = 2, GameModeTab = 3, ShopTab = 4;

    /// <summary>A tab's share of the menu, and how much it changes in a second.</summary>
    private const float PlainWidth = 1, SelectedWidth = 1.25f, widthSpeed = 2;

    private readonly float[] layoutWidth = [PlainWidth, PlainWidth, PlainWidth, PlainWidth, PlainWidth];
    private MainEntrance[] _tabs = [];
    private int curIndex = NoTab;

    // ---- Where features send the player

    public void ShowSkillWindow()
    {
        Select(HeroTab, null);
        UIRoot.ShowUI<HeroMenuUIView>("skill");
    }

    public void ShowCompanionWindow()
    {
        Select(CompanionTab, null);
        UIRoot.ShowUI<CompanionUIView>();
    }

    public void ShowHeroWindow()
    {
        Select(HeroTab, null);
        UIRoot.ShowUI<HeroMenuUIView>();
    }

    public void OpenShop(string tab, List<int> giftIds) => Select(ShopTab, () => ShowShop(tab, giftIds));
    public void OpenGameModeEntrance() => Select(GameModeTab, _tabs[GameModeTab].Open);
    public void OpenDungeon() => Select(DungeonTab, _tabs[DungeonTab].Open);
    public void ResetMenu() => Deselect(curIndex);

    // ---- Selecting

    /// <summary>A tap on a tab: it closes the one before, and on the selected one that is all.</summary>
    private void SetCurIndex(int index, Action? show)
    {
        CloseSelectedTab();
        curIndex = index == curIndex ? NoTab : index;
        if (index != NoTab) PointerInput.NoteSwitched(_uib.donwItems[index].GameObject);
        ShowSelection();
        if (curIndex != NoTab) show?.Invoke();
    }

    private void Select(int index, Action? show)
    {
        if (curIndex != index) SetCurIndex(index, show);
    }

    private void Deselect(int index)
    {
        if (curIndex == index) SetCurIndex(index, null);
    }

    private void CloseSelectedTab()
    {
        if (curIndex != NoTab) _tabs[curIndex].Tab!.Close();
    }

    // ---- Looks

    private void ResetTabs()
    {
        ShowSelection();
        foreach (LayoutItem tab in _uib.donwItems) tab.Grow = PlainWidth;
    }

    /// <summary>A tab's first child is its plain look, the second its selected one.</summary>
    private void ShowSelection()
    {
        foreach ((int i, LayoutItem tab) in _uib.donwItems.Index())
        {
            tab.Transform.GetChild(0).GameObject.SetActive(i != curIndex);
            tab.Transform.GetChild(1).GameObject.SetActive(i == curIndex);
        }
    }

    private void AnimateTabWidths()
    {
        float step = Time.DeltaTime * widthSpeed;
        for (int i = 0; i < layoutWidth.Length; i++)
        {
            float width = Math.Clamp(layoutWidth[i] + (i == curIndex ? step : -step), PlainWidth, SelectedWidth);
            if (width != layoutWidth[i]) _uib.donwItems[i].Grow = layoutWidth[i] = width;
        }
    }
}
