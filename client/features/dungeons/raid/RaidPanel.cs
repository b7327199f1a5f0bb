/*
 * Keeps the team and the layer of a running raid on display. Enabling the panel draws both from
 * the current mode, then subscribes to events that redraw them; disabling it ends the
 * subscriptions. The list of standing heroes links the handlers, because a death names only the
 * fallen hero.
 */
namespace Kestrune.Client;

public sealed class RaidHeroIcon : UIParts
{
    public IconImage heroIcon = null!;
    public GameObject fighting = null!;
}

/// <summary>The dungeon panel's face during a raid: the layer, and who still stands.</summary>
public sealed class RaidPanel : UIParts
{
    public Text jijieText = null!, jijieLayer = null!;
    public JijieLevelScript levelScript = null!;
    public RaidHeroIcon heroIconPrefab = null!;

    private readonly Subscriptions _subscriptions = new();
    private List<int> _standing = [];

    protected override void OnEnable()
    {
        // Without a raid nothing is drawn or subscribed.
        if (HeroStageGameMode.Current is not { } raid) return;
        jijieText.Content = DungeonConfigTable.Ins.GetConfigItemById(DungeonConfigTable.Hero)!.Desc;
        ShowTeam(raid.BattleHeroList);
        ShowLayer(raid.CurLayer);
        _subscriptions.Listen(EventID.HEROSTAGE_HEROSELECTED, ShowTeam);
        // With [3, 7, 9] standing, the fall of 3 leaves [7, 9], and 7 takes the fighting mark as
        // the new first.
        _subscriptions.Listen(EventID.HEROSTAGE_HERODEAD, (int fallen) => ShowTeam(_standing.FindAll(hero => hero != fallen)));
        _subscriptions.Listen(EventID.HEROSTAGE_EVENTBATTLE, ShowLayer);
    }

    protected override void OnDisable() => _subscriptions.End();

    private void ShowTeam(List<int> team)
    {
        _standing = [.. team];
        heroIconPrefab.ShowRows(team, (icon, hero) =>
        {
            icon.heroIcon.SetIconKey(HeroListConfigTable.Ins.GetConfigItemById(hero)!.HeroImage);
            icon.fighting.SetActive(hero == team[0]);
        });
    }

    private void ShowLayer(int layer)
    {
        levelScript.SetLevel(layer);
        // Reads the layer back from the track, which clamps it, so text and marker agree.
        jijieLayer.Content = $"第{levelScript.curLevel}层";
    }
}
