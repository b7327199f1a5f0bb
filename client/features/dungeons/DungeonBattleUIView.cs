/*
 * Shows the level's name, the clock and the mode's own figures over a dungeon fight. Open turns on
 * the root that belongs to the mode, picks its texts and fills them from the arguments or from
 * values set earlier. The text setters work before the window has loaded: they keep the text in a
 * field, where Open finds it. Calls about health, the relay and the victory have no such store and
 * do nothing until the window has loaded.
 */
namespace Kestrune.Client;

public sealed class DungeonBattleUIBingding : BaseUIBinding
{
    public RectTransform adapter = null!, victroy = null!;
    public GameObject bossGoRoot = null!, goldRoot = null!, suppliestageRoot = null!, zombieStageRoot = null!;
    public Text bossGo_levelName = null!, bossGo_Round = null!, bossGo_Time = null!;
    public Text gold_levelName = null!, gold_Count = null!, gold_Time = null!;
    public Text suppliestage_levelName = null!, suppliestage_Round = null!, suppliestage_Time = null!;
    public Text zombieStage_levelName = null!, zombieStage_RewardLevel = null!, zombieStage_Time = null!;
    public ZombieHPBar zombieHP = null!;
    public RelayBanner relay = null!;
}

/// <summary>
/// The display over a dungeon's fight, with a face for each. What a mode sets before it has loaded holds over its parameters.
/// </summary>
public sealed class DungeonBattleUIView : BaseUI<DungeonBattleUIBingding>
{
    /// <summary>The faces. The raid has none, only its banners.</summary>
    public const int Boss = 0, Gold = 1, Supplies = 2, Zombie = 3, Raid = 4;

    /// <summary>
    /// The faces share these, since one is shown at a time. Null means that nothing has been set,
    /// and Open then falls back on its arguments or, for gold, on "0".
    /// </summary>
    private string? round, time, gold;

    protected override string _resKey => "UIAssets/Dungeon/DungeonBattleUiView";

    public override object[] SampleArgs => [Zombie, "丧尸之王", 0.6f, 12, "0:40"];

    /// <summary>[Boss or Supplies, name, wave, time], [Gold, name, time], [Zombie, name, health, level, time] or [Raid]</summary>
    protected override void Open(object[] args)
    {
        int showType = (int)args[0];
        WXAdapter.KeepClear(_uib.adapter);
        _uib.bossGoRoot.SetActive(showType == Boss);
        _uib.goldRoot.SetActive(showType == Gold);
        _uib.suppliestageRoot.SetActive(showType == Supplies);
        _uib.zombieStageRoot.SetActive(showType == Zombie);
        // The raid's arguments end after the mode, so reading a name or a clock below would run
        // past the array.
        if (showType == Raid) return;

        (Text name, Text clock) = showType switch
        {
            Boss => (_uib.bossGo_levelName, _uib.bossGo_Time),
            Gold => (_uib.gold_levelName, _uib.gold_Time),
            Supplies => (_uib.suppliestage_levelName, _uib.suppliestage_Time),
            _ => (_uib.zombieStage_levelName, _uib.zombieStage_Time),
        };
        name.Content = (string)args[1];
        // The clock is the last argument of each remaining mode, whatever their number, hence ^1.
        // A time set earlier wins: after SetBossGoTime("0:38"), opening with "0:40" shows "0:38".
        // Otherwise the argument itself is kept as the time.
        clock.Content = time ??= (string)args[^1];
        switch (showType)
        {
            case Boss: SetBossGoRound(round ?? (string)args[2]); break;
            case Supplies: SetSuppliestageRound(round ?? (string)args[2]); break;
            // The arguments for Gold hold no count, so it starts at "0" unless the mode has
            // already set one.
            case Gold: SetGoldCount(gold ?? "0"); break;
            // Only Zombie gets here, as Raid has returned above. Its health is args[2] and its
            // level args[3]; isInit tells the bar that this is the first value and not a change.
            default: ShowZombie((float)args[2], (int)args[3], isInit: true); break;
        }
    }

    /// <summary>
    /// Nothing here can be tapped; the running mode pushes its values in through the public
    /// methods.
    /// </summary>
    protected override void AddEvent() { }

    public void SetBossGoRound(string text) => Set(ref round, text, _uib?.bossGo_Round);
    public void SetBossGoTime(string text) => Set(ref time, text, _uib?.bossGo_Time);
    public void SetGoldCount(string text) => Set(ref gold, text, _uib?.gold_Count);
    public void SetGoldTime(string text) => Set(ref time, text, _uib?.gold_Time);
    public void SetSuppliestageRound(string text) => Set(ref round, text, _uib?.suppliestage_Round);
    public void SetSuppliestageTime(string text) => Set(ref time, text, _uib?.suppliestage_Time);
    public void SetZombieStageTime(string text) => Set(ref time, text, _uib?.zombieStage_Time);

    /// <summary>
    /// Taking the field by reference lets one method serve round, time and gold. Before loading,
    /// _uib is null and so is the part, which leaves only the field changed.
    /// </summary>
    private static void Set(ref string? kept, string text, Text? part)
    {
        kept = text;
        part?.Content = text;
    }

    public void SetZombieStageHPAndReward(float percent, int level)
    {
        // A value that comes before loading is dropped, and the window starts from the health and
        // level in its arguments.
        if (HasLoad) ShowZombie(percent, level, isInit: false);
    }

    private void ShowZombie(float percent, int level, bool isInit)
    {
        _uib.zombieHP.SetHPPercent(percent, isInit);
        _uib.zombieStage_RewardLevel.Content = $"{level}";
    }

    public void ShowRelay(List<int> team)
    {
        if (HasLoad) _uib.relay.Play(team);
    }

    public void ShowVictory()
    {
        if (HasLoad) VictoryBanner.Play(_uib.victroy, from: 260, to: -100);
    }
}
