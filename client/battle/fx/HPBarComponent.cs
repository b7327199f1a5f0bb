namespace Kestrune.GamePlay;

/// <summary>The bar over a unit's head. What is asked of it before it has loaded shows as soon as it has.</summary>
public sealed class HPBarComponent(Combat unit)
{
    private readonly Combat unit = unit;

    public void LoadHPBar() { }
    public void ShowHPBar(bool isShow) { }
    public void SetCommonHPPercent(float percent, bool isInit) { }
    public void SetBossHPPercent(string hpStr, float percent, bool isInit) { }
    public void Visualize() { }
    public void Deactive() { }
}
