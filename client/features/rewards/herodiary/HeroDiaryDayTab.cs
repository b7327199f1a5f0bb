namespace Kestrune.Client;

/// <summary>The tab of one day of the diary; shut until that day has come.</summary>
public sealed class HeroDiaryDayTab : UIParts
{
    private static readonly Color Shut = new(128, 128, 128);

    public Text DayText = null!;
    public GameObject Chosen = null!, Lock = null!, Dot = null!;

    public void Show(int day, bool isOpen, bool isChosen, bool hasDot, Action choose)
    {
        DayText.Content = $"第{day}天";
        DayText.Color = isOpen ? Color.White : Shut;
        Chosen.SetActive(isChosen);
        Lock.SetActive(!isOpen);
        Dot.SetActive(hasDot);
        GetComponent<FlagButton>()!.onClick.SetListener((_, _) =>
        {
            if (isOpen) choose();
        });
    }
}
