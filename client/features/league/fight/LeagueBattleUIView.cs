/*
 * Shows the name, the clock, the boss bar and the victory banner of a league fight, and passes the
 * escape button on to the running game mode. LeagueGameMode opens it and calls its public methods;
 * nothing here decides the fight. Those methods check for the binding or for HasLoad, so a call
 * that comes too early is dropped and not made up for later.
 */
namespace Kestrune.Client;

public sealed class LeagueBattleUIBingding : BaseUIBinding
{
    public RectTransform adapter = null!, victroy = null!, maskTrans = null!;
    public Text battleTime = null!, levelName = null!;
    public OverlapHpBar hpBar = null!;
    public FlagButton escapeBtn = null!;
}

/// <summary>The display over a league fight, fed by <see cref="LeagueGameMode"/>.</summary>
public sealed class LeagueBattleUIView : BaseUI<LeagueBattleUIBingding>
{
    private const int FullBar = 10000;

    /// <summary>The main screen's panels begin this far below its middle.</summary>
    private const float PanelsBelowMiddle = 28;

    protected override string _resKey => "UIAssets/League/LeagueBattleUIView";

    public override object[] SampleArgs => ["第1战 霜龙战队", "0:60"];

    /// <summary>[the battle's name, the time]</summary>
    protected override void Open(object[] args)
    {
        WXAdapter.KeepClear(_uib.adapter);
        _uib.levelName.Content = (string)args[0];
        SetBattleTime((string)args[1]);
        ShowHpBar(false);
    }

    protected override void AddEvent() => Listen(_uib.escapeBtn.onClick, (_, _) => EscapeBattle());

    /// <summary>The window can be resized during a fight.</summary>
    protected override void Update()
    {
        // Set anew in each update, as the height may have changed: a height of 1280 gives 640 - 28
        // = 612.
        _uib.maskTrans.Size = _uib.maskTrans.Size with { Y = _uib.Rect.Height / 2 - PanelsBelowMiddle };
        // The pattern also fails when another game mode is running, which hides the button as
        // well.
        _uib.escapeBtn.GameObject.SetActive(GameRules.GameMode is LeagueGameMode { CanEscape: true });
    }

    public void SetBattleTime(string text) => _uib?.battleTime.Content = text;

    public void ShowHpBar(bool show) => _uib?.hpBar.GameObject.SetActive(show);

    public void InitHpBar(int layers) => _uib?.hpBar.InitBar(FullBar, FullBar, layers);

    /// <summary>
    /// The bar works in whole units of FullBar: a fraction of 0.5 becomes 5000, and the cast drops
    /// what is left below one unit.
    /// </summary>
    public void SetBossHpBar(float fraction) => _uib?.hpBar.SetCurHp((int)(fraction * FullBar));

    public void ShowVictory()
    {
        if (HasLoad) VictoryBanner.Play(_uib.victroy, from: 268.62f, to: -221.4f);
    }

    private static void EscapeBattle() => (GameRules.GameMode as LeagueGameMode)?.EscapeBattle();
}
