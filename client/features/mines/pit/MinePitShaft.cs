using System.Numerics;

namespace Kestrune.Client;

/// <summary>
/// The window onto the pit: fifteen rows of cells that are used again and again, the light on them, and the marks of a tool.
/// Every cell stands at its true place in the <see cref="Rock"/>, which rises as the window sinks and takes the effects along.
/// </summary>
public sealed class MinePitShaft : UIParts
{
    public const float BlockSize = 88;

    private const float SinkSeconds = 0.4f;
    private const float WallStep = 0.132f;  // of the wall's picture, for one row
    private const float LightStepSeconds = 0.06f;

    public Transform Tremor = null!, Rumble = null!, Rock = null!, BlocksRoot = null!;
    public MinePitBlockView BlockTemp = null!;
    public RawImage PitDk = null!;
    public GameObject Grit = null!;

    private readonly List<MinePitBlockView> _blocks = [];  // from the upper left
    private List<MinePitBlockView> _curMoveOnBlockList = [];

    /// <summary>The depth that is shown; it follows the manager's a row at a time.</summary>
    public int CurDeep { get; private set; }

    public bool IsDeepMoving { get; private set; }

    public MinePitBlockView? GetBlockViewByMineIndex(int index) => GetBlockViewByChildIndex(index - PitGrid.FirstInWindow(CurDeep));

    /// <summary>Counted from the window's upper left corner; none outside the window.</summary>
    public MinePitBlockView? GetBlockViewByChildIndex(int child) => _blocks.ElementAtOrDefault(child);

    public void InitMinePit(MinePitBurstEffectPool bursts, MinePitRewardEffectPool rewards)
    {
        const int guideCell = 31;
        if (_blocks.Count > 0) return;

        CurDeep = MinePitMgr.Ins.Deep;
        ShowAt(CurDeep);
        foreach (int index in Enumerable.Range(PitGrid.FirstInWindow(CurDeep), PitGrid.WindowCells))
        {
            GameObject copy = BlockTemp.GameObject.Copy(BlocksRoot);
            copy.Name = index == guideCell ? "GuideItem" : "Block";
            copy.SetActive(true);
            var block = copy.GetComponent<MinePitBlockView>()!;
            block.Init(bursts, rewards);
            Append(block, index);
        }
        foreach (int index in Light().Keys) GetBlockViewByMineIndex(index)!.LightenAtOnce();
    }

    public void UpdateData()
    {
        foreach (MinePitBlockView block in _blocks) block.UpdateData();
        CheckDimmed();
    }

    public void SinkOneRow(Action arrived)
    {
        ClearMoveOnBlockItems();
        IsDeepMoving = true;
        CurDeep++;
        // The top row is out of sight already, and the new one must be there when it comes into view.
        foreach (int index in PitGrid.Row(CurDeep + 1))
        {
            MinePitBlockView top = _blocks[0];
            _blocks.RemoveAt(0);
            Append(top, index);
        }

        Grit.SetActive(true);
        Particles.Restart(Grit);
        Tween.Shake(Rumble, new Vector2(20, 0), SinkSeconds, vibrato: 100, randomness: 0).Ease(Ease.Linear);
        Tween.Value(CurDeep - 1, CurDeep, SinkSeconds, ShowAt).Ease(Ease.Linear).Link(this).OnComplete(() =>
        {
            IsDeepMoving = false;
            CheckDimmed();
            arrived();
        });
    }

    public void Quake() => Tween.Shake(Tremor, 16, 0.35f);

    public void Preview(List<int> cells, int tool)
    {
        ClearMoveOnBlockItems();
        _curMoveOnBlockList = [.. cells.Select(GetBlockViewByMineIndex).OfType<MinePitBlockView>()];
        foreach (MinePitBlockView block in _curMoveOnBlockList) block.CheckedOver(tool);
    }

    public void ClearMoveOnBlockItems()
    {
        foreach (MinePitBlockView block in _curMoveOnBlockList) block.MoveOut();
        _curMoveOnBlockList.Clear();
    }

    /// <summary>Lights what the light has newly reached, step by step, and asks for the row below once it is among that.</summary>
    private void CheckDimmed()
    {
        Dictionary<int, int> lit = Light();
        var reached = lit.Where(cell => GetBlockViewByMineIndex(cell.Key)!.IsDimmed).OrderBy(cell => cell.Value).ToList();
        foreach ((int index, int steps) in reached)
            GetBlockViewByMineIndex(index)!.Lighten((steps - reached[0].Value) * LightStepSeconds);
        CheckDeep(lit.Keys);
    }

    private static void CheckDeep(IEnumerable<int> lit) => MinePitMgr.Ins.ReqMoveDeep(PitGrid.RowOf(lit.Max()));

    /// <summary>By what is drawn: the manager knows of a hole before the tool is seen to make it.</summary>
    private Dictionary<int, int> Light() => PitGrid.Light(CurDeep, index => GetBlockViewByMineIndex(index)!.BlockType);

    private void Append(MinePitBlockView block, int index)
    {
        _blocks.Add(block);
        block.Transform.SetAsLastSibling();
        block.Transform.LocalPosition = new Vector3(PitGrid.ColumnOf(index), -PitGrid.RowOf(index), 0) * BlockSize;
        block.UpdateIndex(index);
    }

    private void ShowAt(float depth)
    {
        Rock.LocalPosition = Rock.LocalPosition with { Y = depth * BlockSize };
        PitDk.UvPosition = new Vector2(0, -depth * WallStep);
    }
}
