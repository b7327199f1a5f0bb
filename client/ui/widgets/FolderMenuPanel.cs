namespace Kestrune.Client;

/// <summary>A menu of titles that fold their rows out and in. Titles, panels and rows are copies of parts of its template.</summary>
public sealed class FolderMenuPanel : Component
{
    public (GameObject Title, GameObject Panel) AddTitle(GameObject title, GameObject panel)
    {
        GameObject newTitle = title.Copy(Transform), newPanel = panel.Copy(Transform);
        newTitle.GetComponent<FolderMenuTitleItem>()?.SetPanel(newPanel);
        newTitle.SetActive(true);
        newPanel.SetActive(true);
        return (newTitle, newPanel);
    }

    public GameObject AddData(GameObject data, GameObject panel)
    {
        GameObject row = data.Copy(panel.Transform);
        row.SetActive(true);
        return row;
    }
}

/// <summary>A title of a <see cref="FolderMenuPanel"/>.</summary>
public sealed class FolderMenuTitleItem : Component
{
    private const float Seconds = 0.1f;

    private Transform? foldPanel;

    /// <summary>True while its panel is shown.</summary>
    public bool isFold { get; set; } = true;

    public void SetPanel(GameObject panel) => foldPanel = panel.Transform;

    public void OnClick()
    {
        isFold = !isFold;
        Show();
    }

    public void Show()
    {
        if (!foldPanel.Exists()) return;
        GameObject panel = foldPanel.GameObject;
        Tween.KillAll(panel);
        if (isFold) panel.SetActive(true);
        Tween fold = Tween.ScaleY(foldPanel, isFold ? 1 : 0, Seconds).Unscaled();
        if (!isFold) fold.OnComplete(() => panel.SetActive(false));
    }
}
