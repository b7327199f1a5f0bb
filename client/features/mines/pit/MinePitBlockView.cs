/*
 * Draws one pit cell from what MinePitMgr holds and plays what has changed there. UpdateData
 * compares the held block with BlockType, the type last drawn, and so decides whether the cell
 * bursts, cracks or is merely redrawn. Cells are used again for other places: UpdateIndex clears
 * the old state before it draws a new index. Light comes from outside through Lighten and
 * LightenAtOnce, and Init must hand over both effect pools before the first update.
 */
using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>One cell of the pit. It draws what the manager holds for its index, and bursts when that was dug out.</summary>
public sealed class MinePitBlockView : UIParts
{
    private const float LightenSeconds = 0.3f;

    public Image _typeIcon = null!, _topLine = null!, _dimmedTag = null!;
    public IconImage _templeIcon = null!, _rewardIcon = null!;
    public GameObject _crackTag = null!, _leftLine = null!, _rightLine = null!, _moveTag = null!, _limitTag = null!;
    public GameObject _templeRewardLight = null!, _looseTag = null!;

    private MinePitBurstEffectPool _burstEffectPool = null!;
    private MinePitRewardEffectPool _rewardEffectPool = null!;

    /// <summary>At first one that no cell has: -1 lies just above the surface.</summary>
    public int Index { get; private set; } = int.MinValue;

    /// <summary>The type that is drawn.</summary>
    public int BlockType { get; private set; }

    /// <summary>The marker whose picture is loaded.</summary>
    public int RewardConfigId { get; private set; }

    public bool IsDimmed { get; private set; }

    private static MinePitMgr Pit => MinePitMgr.Ins;

    public void Init(MinePitBurstEffectPool bursts, MinePitRewardEffectPool rewards) =>
        (_burstEffectPool, _rewardEffectPool) = (bursts, rewards);

    public void UpdateIndex(int index)
    {
        // Without this the new place would be compared with the type drawn at the old one, and a
        // cell that only scrolled in could burst.
        if (index != Index) ResetData();
        Index = index;
        UpdateData();
    }

    public void UpdateData()
    {
        ReplaceBlock block = Pit.GetBlock(Index) ?? new ReplaceBlock();
        // This must come before ShowType, which overwrites the type drawn so far. Solid ground
        // that is now dug bursts once; a stone shakes only if it was already drawn without its
        // crack, so a repeated update stays quiet.
        if (block.BlockType == PitGrid.Dug) Burst();
        else if (block.Cracked && BlockType == PitGrid.Stone && !_crackTag.ActiveSelf) Crack();
        if (block.BlockType != BlockType) ShowType(block.BlockType, block.TempleConfId);
        _crackTag.SetActive(BlockType == PitGrid.Stone && block.Cracked);
        ShowMarker(block);
        CheckTopLine();
        CheckLeftLine();
        CheckRightLine();
        // As long as the cell still holds a find, its rewards wait in CurDigInfo. They come out
        // with the update that finds the cell emptied.
        if (block.RewardItem.Count == 0) ShowRewards();
    }

    public void Lighten(float delay)
    {
        // Cleared at once and not when the fade ends, because the shaft picks the cells to light
        // by this flag and would start the same fade again.
        IsDimmed = false;
        Tween.Alpha(_dimmedTag, 0, LightenSeconds).Delay(delay).OnComplete(LightenAtOnce);
    }

    public void LightenAtOnce()
    {
        IsDimmed = false;
        _dimmedTag.GameObject.SetActive(false);
    }

    /// <summary>
    /// Darkness stops only the pickaxe here: over a dimmed cell it shows the limit mark, while any
    /// other tool shows the ordinary one.
    /// </summary>
    public void CheckedOver(int tool) => (tool == ItemId.Pickaxe && IsDimmed ? _limitTag : _moveTag).SetActive(true);

    public void MoveOut()
    {
        _moveTag.SetActive(false);
        _limitTag.SetActive(false);
    }

    private void ResetData()
    {
        IsDimmed = true;
        // A fade begun for the old index would otherwise go on lightening the new cell.
        Tween.KillAll(_dimmedTag);
        _dimmedTag.Color = _dimmedTag.Color.WithAlpha(0.5f);
        _dimmedTag.GameObject.SetActive(true);
        MoveOut();
        ShowType(PitGrid.Dug, 0);
        // So that four pictures make a ground without a pattern.
        _typeIcon.Transform.LocalRotation = 90 * Chance.Looks.Range(0, 4);
    }

    private void ShowType(int type, int templeId)
    {
        BlockType = type;
        _typeIcon.GameObject.SetActive(!PitGrid.IsOpen(type));
        if (!PitGrid.IsOpen(type)) _typeIcon.Picture = MinePitTypeIcon.GetSprite(type);
        _templeIcon.GameObject.SetActive(type == PitGrid.Temple);
        if (type == PitGrid.Temple)
            _templeIcon.SetIconKey(MiningTempleConfigTable.Ins.GetConfigItemById(templeId)?.Image ?? "", setNative: true);
    }

    private void Burst()
    {
        if (PitGrid.IsOpen(BlockType)) return;
        SoundMgr.Ins.PlayByAudioId(BlockType == PitGrid.Stone ? SoundId.MineStone : SoundId.MineEarth);
        if (BlockType == PitGrid.Stone) _burstEffectPool.PlayStoneBurst(Transform.Position);
        else _burstEffectPool.PlayEarthBurst(Transform.Position);
    }

    private void Crack()
    {
        Tween.Shake(_typeIcon.Transform, 5, 0.2f);
        _crackTag.Transform.LocalScale = new Vector3(0.3f, 0.3f, 1);
        Tween.Scale(_crackTag.Transform, 1, 0.12f);
    }

    private void ShowMarker(ReplaceBlock block)
    {
        bool hasFind = block.RewardItem.Count > 0;
        _rewardIcon.GameObject.SetActive(hasFind);
        _looseTag.SetActive(Pit.CanCollect(Index));
        _templeRewardLight.SetActive(hasFind && Pit.IsTempleBlock(Index));
        // The picture is loaded only when the marker changes. RewardConfigId is not cleared with
        // the index, since the loaded picture stays as well.
        if (!hasFind || RewardConfigId == block.RewardConfId) return;

        RewardConfigId = block.RewardConfId;
        _rewardIcon.SetIconKey(MiningRewardConfigTable.Ins.GetConfigItemById(RewardConfigId)?.Image ?? "");
    }

    /// <summary>It is the bottom line of the cell above, too.</summary>
    private void CheckTopLine()
    {
        // A temple has a roof of its own.
        _topLine.GameObject.SetActive(Borders(Index - PitGrid.Columns) && !Pit.IsTempleBlock(Index));
        _topLine.Picture = MinePitTypeIcon.GetTopLine(BlockType, Pit.GetBlockType(Index - PitGrid.Columns));
    }

    /// <summary>
    /// In column 0, Index - 1 would be the last cell of the row above, so there the line depends
    /// only on whether this cell is dug.
    /// </summary>
    private void CheckLeftLine() => _leftLine.SetActive(PitGrid.ColumnOf(Index) == 0 ? BlockType != PitGrid.Dug : Borders(Index - 1));

    /// <summary>
    /// Other right edges are drawn as the left line of the next cell; the last column has no such
    /// neighbour.
    /// </summary>
    private void CheckRightLine() => _rightLine.SetActive(PitGrid.ColumnOf(Index) == PitGrid.Columns - 1 && BlockType != PitGrid.Dug);

    /// <summary>
    /// Two different types have a line between them unless one is a temple: earth beside dug ground
    /// gets one, earth beside earth does not. The neighbour's type comes from the manager, this
    /// cell's from what is drawn.
    /// </summary>
    private bool Borders(int neighbour) =>
        Pit.GetBlockType(neighbour) is var other && other != BlockType && other != PitGrid.Temple && BlockType != PitGrid.Temple;

    private void ShowRewards()
    {
        if (Pit.CurDigInfo is not { } dig) return;
        foreach (ShowItem item in dig.GetRewards(Index) ?? []) _rewardEffectPool.ShowReward(Transform, item);
        // UpdateData runs again on later updates and would show the same rewards each time.
        dig.RemoveRewards(Index);
    }
}
