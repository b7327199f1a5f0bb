/*
 * Fills one row of the league ranking and answers taps on its hero and its chest. Refresh takes an
 * entry and the group's division and keeps the player, the division change and the chest's
 * contents. LeagueUIView reads the first two to find and describe the player's own row, and
 * OnButton uses the contents for the chest's window. These values are therefore only meaningful
 * after a Refresh.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>One place of the ranking: who holds it, where it leads, and its chest.</summary>
public sealed class LeagueItem : UIParts
{
    /// <summary>The first medals have their number on them.</summary>
    public const int Medals = 3;

    private static readonly Color _ownTint = new(191, 130, 185);

    public Image bgImg = null!;
    public IconImage rankIcon = null!, level = null!, hero = null!, stateIcon = null!, treasureChestImg = null!;
    public Text rank = null!, playerName = null!, score = null!;
    public FlagButton heroBtn = null!;
    public GameObject ownMark = null!;

    public LeaguesPlayer PlayerInfo { get; private set; } = new();
    public List<ShowItem> chestReward { get; private set; } = [];

    /// <summary>1 up, 0 stays, -1 down, were the season to end now.</summary>
    public int DivisionChange { get; private set; }

    /// <summary>
    /// An entry without an id is nobody's own, even if its default value happened to match. Without
    /// account info the comparison with null is false.
    /// </summary>
    public bool IsOwn => PlayerInfo.HasPlayerId && PlayerInfo.PlayerId == PlayerMgr.Ins.AccountInfo?.PlayerId;

    protected override void Awake()
    {
        base.Awake();
        // Both buttons share one handler, which tells them apart by their flag.
        heroBtn.onClick.AddListener(OnButton);
        treasureChestImg.GetComponent<FlagButton>()!.onClick.AddListener(OnButton);
    }

    public void Refresh(LeaguesPlayer entry, RankingMatchDivisionConfig division)
    {
        // Must come first, because IsOwn reads PlayerInfo for the tint and the mark below.
        PlayerInfo = entry;
        // Keeps the place between 1 and the group's size, so a rank of 0 counts as 1 and the
        // lookup by place - 1 does not go below the array.
        int place = Math.Clamp(entry.Rank, 1, Leagues.GroupSize);
        bgImg.Color = IsOwn ? _ownTint : Color.White;
        ownMark.SetActive(IsOwn);
        rankIcon.SetIconKey(LeagueMgr.Ins.GetRankIcon(place));
        rank.Content = $"{place}";
        rank.GameObject.SetActive(place > Medals);
        hero.SetIconKey(ItemConfigTable.Ins.Find(entry.HeroId)?.Icon ?? "0");
        playerName.Content = entry.Name;
        score.Content = $"{entry.Score}";

        // Places count from 1 and the array from 0: place 4 reads index 3.
        DivisionChange = division.DivisionChange[place - 1];
        stateIcon.SetIconKey(LeagueMgr.Ins.GetRankState(DivisionChange), setNative: true);
        level.SetIconKey(RankingMatchDivisionConfigTable.Ins.GetConfigItemById(division.DivisionAfter(place))?.DivisionImage ?? "");
        chestReward = [.. division.Chest(place).Select(item => new ShowItem { ItemConfigId = item.Id, Count = item.Count })];
        treasureChestImg.SetIconKey(LeagueMgr.Ins.GetTreasureChest(place));
        // Hiding the icon also takes away the button on it, so an empty chest cannot be opened.
        treasureChestImg.GameObject.SetActive(chestReward.Count > 0);
    }

    private void OnButton(string flag, GameObject button)
    {
        if (flag == "ClickTreasureChest") UIRoot.ShowUI<LeagueRewardUIView>(PlayerInfo.Rank, chestReward);
        if (flag == "ClickHero" && PlayerInfo.HeroId != 0)
            ItemFace.Explain(Transform, PlayerInfo.HeroId);
    }
}
