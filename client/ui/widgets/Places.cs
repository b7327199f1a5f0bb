namespace Kestrune.Client;

public static class Places
{
    /// <summary>
    /// Shows or hides a button beside one that costs something. Once it was shown its place stays empty when it goes, so that no
    /// neighbour moves under the finger, until the row shows something else.
    /// </summary>
    public static void ShowInPlace(this Component button, bool isShown, bool isNewRow)
    {
        var item = button.GameObject.GetOrAddComponent<LayoutItem>();
        item.KeepsPlace = !isNewRow && (item.KeepsPlace || button.GameObject.ActiveSelf);
        button.GameObject.SetActive(isShown);
    }
}
