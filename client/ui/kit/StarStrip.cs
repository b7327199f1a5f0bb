/*
 * Repeats the first child Count times as stars, and redraws on each change of Lit or Count after
 * Awake.
 */
namespace Kestrune.Client;

/// <summary>A row of stars, the first few of them lit.</summary>
public sealed class StarStrip : Component
{
    private const string On = "UIAssets/Atlas/Common[common_ico_star]", Off = "UIAssets/Atlas/Common[common_ico_star_off]";

    private bool _isBuilt;

    public int Lit { get; set { field = value; Show(); } }
    public int Count { get; set { field = value; Show(); } } = 5;

    protected override void Awake()
    {
        _isBuilt = true;
        Show();
    }

    private void Show()
    {
        // Values set before Awake are only stored; Awake then draws them.
        if (!_isBuilt) return;
        // With Lit at 3, stars 0 to 2 are lit.
        Transform.GetChild(0).GetComponent<Image>()!.ShowRows(Enumerable.Range(0, Count),
            (star, i) => star.Picture = i < Lit ? On : Off);
    }
}
