/*
 * Places a layer on the track: SetLevel clamps it, then derives fill, marker and label colours
 * from that one value.
 */
namespace Kestrune.Client;

/// <summary>The track of a raid's layers, with a marker on the present one.</summary>
public sealed class JijieLevelScript : UIParts
{
    private static readonly int[] _milestoneLayers = [1, 5, 10, Raid.Layers];
    private static readonly Color blue = new(142, 220, 255), yellow = new(255, 226, 122), gray = new(190, 182, 200);

    public Image levelFill = null!;
    public RectTransform levelPoint = null!;
    public Text[] milestones = [];

    public int curLevel { get; private set; }

    public void SetLevel(int layer)
    {
        curLevel = Math.Clamp(layer, 1, Raid.Layers);
        levelFill.FillAmount = (curLevel - 1f) / (Raid.Layers - 1);
        // Measured from the middle of the bar: a fill of 0.25 on a width of 400 gives -100.
        levelPoint.AnchoredPosition = levelPoint.AnchoredPosition with { X = (levelFill.FillAmount - 0.5f) * levelFill.Rect.Width };
        // Blue is the present layer, yellow a passed one, gray one ahead.
        foreach ((Text label, int at) in milestones.Zip(_milestoneLayers))
            label.Color = at == curLevel ? blue : at < curLevel ? yellow : gray;
    }
}
