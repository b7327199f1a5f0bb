namespace Kestrune.Client;

/// <summary>The tab of one day of the diary; shut until that day has come.</summary>
public sealed class HeroDiaryDayTab : UIParts
{
    public Text DayText = null!;
    public GameObject Chosen = null!, Lock = null!, Dot = null!;

    public void Show(int day, bool isOpen, bool isChosen, bool hasDot, Action choose)
    {
        DayText.Content = $"第{day}天";
        DayText.Color = isOpen ? Color.White : Palette.Unreached;
        Chosen.SetActive(isChosen);
        Lock.SetActive(!isOpen);
        Dot.SetActive(hasDot);
        GetComponent<FlagButton>()!.onClick.SetListener((_, _) =>
        {
            if (isOpen) choose();
        });
    }
}
