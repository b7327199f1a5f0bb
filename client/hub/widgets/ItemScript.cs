using System.Numerics;

namespace Kestrune.Client;

/// <summary>One item: its picture in the frame of its grade, perhaps with a badge and a count. A tap explains it.</summary>
public sealed class ItemScript : Component
{
    private bool setted;
    private RectTransform scale = null!;
    private IconImage qa_kuang = null!, icon = null!, _type = null!;
    private Text countText = null!;

    public float ChildScale { get; private set; } = 1;
    public int ItemId { get; private set; }
    public int Grade { get; private set; }

    protected override void Awake() => Setup();

    public void Setup()
    {
        if (setted) return;
        setted = true;
        scale = (RectTransform)Transform.Find("ScaleRoot")!;
        qa_kuang = scale.Find("QA_Kuang")!.GetComponent<IconImage>()!;
        icon = scale.Find("Icon")!.GetComponent<IconImage>()!;
        _type = scale.Find("Type")!.GetComponent<IconImage>()!;
        countText = scale.Find("Count")!.GetComponent<Text>()!;
        GetComponent<FlagButton>()!.onClick.AddListener((_, _) => OnBtnItemClick());
    }

    /// <summary>Grids and templates give a cell its size; what it shows follows.</summary>
    protected override void LateUpdate()
    {
        if (Rect.Width != scale.Width * ChildScale) SetScale(Rect.Width, Rect.Height);
    }

    public void SetScale(float width, float height)
    {
        Rect.Size = new Vector2(width, height);
        ChildScale = width / scale.Width;
        scale.LocalScale = new Vector3(ChildScale);
    }

    public void SetItemInfo(int itemId, bool showCount, string countStr)
    {
        Show(itemId);
        ItemFace.ShowBadge(_type, itemId);
        countText.GameObject.SetActive(showCount);
        countText.Content = countStr;
    }

    /// <summary>Shows it in the frame of another grade, without badge and count.</summary>
    public void SetItemInfoOnlyKuang(int itemId, int grade)
    {
        Show(itemId);
        ItemFace.ShowFrame(qa_kuang, grade);
        _type.GameObject.SetActive(false);
        countText.GameObject.SetActive(false);
    }

    private void Show(int itemId)
    {
        ItemId = itemId;
        Grade = ItemConfigTable.Ins.GetConfigItemById(itemId)?.Grade ?? 0;
        ItemFace.Show(qa_kuang, icon, itemId);
    }

    private void OnBtnItemClick() => ItemFace.Explain(Transform, ItemId);
}
