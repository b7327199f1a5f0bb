using System.Numerics;

namespace Kestrune.Client;

public sealed class ItemTipsUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!, tips = null!;

    /// <summary>One for each corner, with its pointer there.</summary>
    public GameObject[] backgroups = [];

    public Image icon = null!;
    public Text title = null!, content = null!;
    public FlagButton bgBtn = null!;
}

/// <summary>An item's name and description in a bubble that opens from a point towards one of four corners.</summary>
public sealed class ItemTipsUIView : BaseUI<ItemTipsUIBingding>
{
    public const int Pos_UpRight = 0, Pos_UpLeft = 1, Pos_DownRight = 2, Pos_DownLeft = 3;

    private const float deltaX = 120, downDeltaHeight = 30;

    protected override string _resKey => "CommonUI/ItemTipsUIView";

    public override object[] SampleArgs => [Pos_UpRight, ItemId.ExpStone, Vector3.Zero];

    protected override void AddEvent() => Listen(_uib.bgBtn.onClick, (_, _) => Leave(_uib.popupRoot));

    /// <summary>[corner, item id, point]</summary>
    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        if (args is not [int corner, int itemId, Vector3 point]) return;

        ItemConfig? item = ItemConfigTable.Ins.GetConfigItemById(itemId);
        SpriteUtil.LoadSpriteToImageAsync(_uib.icon, ItemConfigTable.Ins.GetZhuangBeiIconPath(itemId));
        _uib.title.Content = item?.Name ?? "";
        _uib.content.Content = item?.Desc ?? "";
        for (int i = 0; i < _uib.backgroups.Length; i++) _uib.backgroups[i].SetActive(i == corner);

        // It grows away from the point, however high its words make it.
        bool isRight = corner is Pos_UpRight or Pos_DownRight, isUp = corner is Pos_UpRight or Pos_UpLeft;
        _uib.tips.Pivot = new Vector2(0.5f, isUp ? 0 : 1);
        _uib.tips.LocalPosition = point + new Vector3(isRight ? deltaX : -deltaX, isUp ? downDeltaHeight : -downDeltaHeight, 0);
    }
}
