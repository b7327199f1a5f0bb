using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>
/// A grid of rewards, shown all at once or revealed one by one with sound, light and, for precious ones, a shake. Its
/// cells and effects come from the pools and go back there.
/// </summary>
public sealed class CommonRewardList : Component
{
    public const int PreciousGrade = 4;

    private const float ScrollSeconds = 0.2f, NewItemSeconds = 0.5f;

    private readonly List<ItemScript> itemScripts = [];
    private readonly List<GameObject> effectCache = [];
    private ScrollView? scrollRect;
    private GridLayout content = null!;
    private Vector2 cellSize;
    private Insets padding;
    private Vector3 localPos;
    private Routine? _reveal;
    private Tween? _shake, _scroll;

    public bool enableAnimation { get; set; } = true;
    public bool generateEffect { get; set; }
    public bool enableShake { get; set; }
    public bool alwaysBotton { get; set; } = true;

    /// <summary>Puts few items into the middle instead of the upper left corner.</summary>
    public bool centred { get; set; }

    /// <summary>Seconds between two cells, and for one to grow.</summary>
    public float intervalTime { get; set; } = 0.04f;
    public float animTime { get; set; } = 0.1f;

    /// <summary>A cell was revealed; with whether its item is new to the player.</summary>
    public Signal<ItemScript, bool> onReveal { get; } = new();

    public IReadOnlyList<ItemScript> Cells => itemScripts;

    /// <summary>Side of the cells that are added from now on.</summary>
    public float CellSize { get => cellSize.X; set => content.Cell = cellSize = new Vector2(value); }

    /// <summary>The height that so many cells need.</summary>
    public float HeightOf(int count) => RowsOf(count) * (cellSize.Y + content.Gap) - content.Gap + padding.Top + padding.Bottom;

    private Vector2 Room => scrollRect.Exists() ? scrollRect.Rect.Size : Rect.Size;

    private int RowsOf(int count)
    {
        int fit = Math.Max(1, (int)((Room.X - padding.Left - padding.Right + content.Gap) / (cellSize.X + content.Gap)));
        return Math.Max(1, (count + fit - 1) / fit);
    }

    protected override void Awake()
    {
        scrollRect = GameObject.GetComponentInParent<ScrollView>();
        content = GameObject.GetComponentInChildren<GridLayout>(includeInactive: true)!;
        cellSize = content.Cell;
        padding = content.Padding;
    }

    protected override void OnDisable()
    {
        StopReveal();
        ClearEffects();
    }

    /// <summary>
    /// Adds cells to those that are there. An id loses its place in <paramref name="newItem"/> once it was shown as new.
    /// </summary>
    public void ShowItemRewardList(IReadOnlyList<ShowItem> items, bool showCount, Action? callBack = null,
        List<int>? newItem = null)
    {
        StopShake();
        if (centred) Centre(itemScripts.Count + items.Count);
        if (enableAnimation)
        {
            _reveal = StartRoutine(ShowItemAnimation(items, showCount, intervalTime, callBack, newItem));
            return;
        }
        foreach (ShowItem item in items)
            if (CreateItem(item, showCount) is { } cell) GenerateEffect(cell);
        if (alwaysBotton && scrollRect.Exists()) scrollRect.VerticalPosition = 0;
        callBack?.Invoke();
    }

    private IEnumerator<Wait> ShowItemAnimation(IReadOnlyList<ShowItem> items, bool showCount, float interval,
        Action? callBack, List<int>? newItem)
    {
        foreach (ShowItem item in items)
        {
            if (CreateItem(item, showCount) is not { } cell) continue;
            bool isNew = newItem != null && newItem.Remove(item.ItemConfigId);
            Reveal(cell, isNew);
            if (PauseAfter(cell.Grade, isNew) is > 0 and var pause) yield return Wait.Seconds(pause);
            yield return Wait.Seconds(interval);
            if (alwaysBotton) ScrollToBottom();
        }
        yield return Wait.Seconds(0.1f);
        _reveal = null;
        callBack?.Invoke();
    }

    private void Reveal(ItemScript cell, bool isNew)
    {
        SoundMgr.Ins.PlayByAudioId(SoundId.RevealItem);
        Curtain.Cover(cell.GameObject);
        GenerateEffect(cell);
        cell.Transform.LocalScale = new Vector3(0, 0, 1);
        Tween.Scale(cell.Transform, 1, animTime).Ease(Ease.OutBack);
        onReveal.Invoke(cell, isNew);
        int rarity = RarityOf(cell.Grade);
        if (enableShake && rarity > 0) Shake(isNew ? NewItemSeconds : 0.15f + 0.05f * rarity, 10 * rarity);
    }

    /// <summary>Seconds for which a precious cell has the stage to itself.</summary>
    private float PauseAfter(int grade, bool isNew) => RarityOf(grade) switch
    {
        > 0 when isNew => NewItemSeconds,
        > 1 and var rarity when enableShake => 0.1f * rarity,
        _ => 0,
    };

    /// <summary>1 for the first precious grade, and one more for each above.</summary>
    private static int RarityOf(int grade) => grade - PreciousGrade + 1;

    /// <summary>One more cell; none for an item that the tables do not know, so that the others still show.</summary>
    private ItemScript? CreateItem(ShowItem item, bool showCount)
    {
        if (!ItemConfigTable.Ins.ContainKey(item.ItemConfigId))
        {
            LogUtil.Error($"No item {item.ItemConfigId} to show");
            return null;
        }
        ItemScript cell = SpriteUtil.GetItemScript();
        Tween.KillAll(cell.Transform);
        cell.Transform.SetParent(content.Transform, keepWorldPosition: false);
        cell.Transform.LocalScale = Vector3.One;
        cell.SetScale(cellSize.X, cellSize.Y);
        cell.SetItemInfo(item.ItemConfigId, showCount, ItemFace.CountOf(item));
        itemScripts.Add(cell);
        return cell;
    }

    private void GenerateEffect(ItemScript cell)
    {
        if (!generateEffect) return;
        Transform inside = cell.Transform.Find("ScaleRoot")!;
        Keep(SpriteUtil.GenerateItemEffect(SpriteUtil.GetFrameEffectByItemGrade(cell.Grade), inside, default, 1, 0));
        Keep(SpriteUtil.GenerateItemEffect(SpriteUtil.GetGuangXiao(cell.Grade), cell.Transform, default, cell.ChildScale, -1));

        void Keep(GameObject? effect)
        {
            if (effect != null) effectCache.Add(effect);
        }
    }

    /// <summary>Empties the grid. A reveal that is going on ends without its callback.</summary>
    public void ClearItemScripts()
    {
        StopReveal();
        ClearEffects();
        foreach (ItemScript cell in itemScripts)
            if (cell.Exists()) SpriteUtil.ReleaseItemScript(cell);
        itemScripts.Clear();
    }

    public void ClearEffects()
    {
        foreach (GameObject effect in effectCache) SpriteUtil.ReplyItemEffect(effect);
        effectCache.Clear();
    }

    private void StopReveal()
    {
        _reveal?.Stop();
        _reveal = null;
        StopShake();
    }

    private void Shake(float seconds, float strength)
    {
        StopShake();
        localPos = Transform.LocalPosition;
        _shake = Tween.Shake(Transform, strength, seconds, vibrato: 90).Ease(Ease.OutBack);
    }

    private void StopShake()
    {
        if (_shake is not { IsAlive: true }) return;
        _shake.Kill();
        Transform.LocalPosition = localPos;
    }

    private void ScrollToBottom()
    {
        if (!scrollRect.Exists() || scrollRect.VerticalPosition == 0) return;
        _scroll?.Kill();
        _scroll = Tween.Value(scrollRect.VerticalPosition, 0, ScrollSeconds, at => scrollRect.VerticalPosition = at).Link(scrollRect);
    }

    /// <summary>Makes room around the cells before the first one comes, so that none has to move for a later one.</summary>
    private void Centre(int count)
    {
        Vector2 room = Room, cell = cellSize + new Vector2(content.Gap);
        float width = room.X - padding.Left - padding.Right, height = room.Y - padding.Top - padding.Bottom;
        int rows = RowsOf(count), columns = Math.Max(1, (count + rows - 1) / rows);
        float left = Math.Max(0, (width - columns * cell.X + content.Gap) / 2);
        float top = Math.Max(0, (height - rows * cell.Y + content.Gap) / 2);
        content.Columns = columns;
        content.Padding = new Insets(padding.Left + left, padding.Top + top, padding.Right + left, padding.Bottom);
    }
}
