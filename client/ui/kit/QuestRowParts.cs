/*
 * Fills the row from one Show call, which picks one of three states; UIParts binds the fields by
 * name in Awake, so Show must come after that.
 */
namespace Kestrune.Client;

/// <summary>A goal with its reward: under way, waiting to be collected, or collected.</summary>
public sealed class QuestRowParts : UIParts
{
    private const string UnderWay = "UIAssets/Atlas/Common[common_bg_row]", Reached = "UIAssets/Atlas/Common[common_bg_row2]";
    private const string Collected = "UIAssets/Atlas/Common[common_bg_row3]";

    public ItemScript QuestReward = null!;
    public Text QuestTitle = null!, QuestCount = null!;
    public ImageProgress QuestFill = null!;
    public FlagButton ClaimBtn = null!, GoBtn = null!;
    public GameObject QuestStamp = null!;

    public void Show(string title, long done, long goal, bool isCollected)
    {
        // A collected goal counts as reached even when done is below goal, so its row still reads
        // full.
        bool isReached = isCollected || done >= goal;
        QuestTitle.Content = title;
        // Progress beyond the goal is cut off: 12 of 10 reads 10/10.
        QuestCount.Content = $"{(isReached ? goal : done)}/{goal}";
        QuestFill.FillAmount = isReached ? 1 : done / (float)goal;
        GoBtn.GameObject.SetActive(!isReached);
        ClaimBtn.GameObject.SetActive(isReached && !isCollected);
        QuestStamp.SetActive(isCollected);
        GetComponent<Image>()!.Picture = isCollected ? Collected : isReached ? Reached : UnderWay;
    }
}
