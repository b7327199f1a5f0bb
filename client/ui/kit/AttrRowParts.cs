namespace Kestrune.Client;

/// <summary>One number of a thing, and what it will be after the next step.</summary>
public sealed class AttrRowParts : UIParts
{
    public Text AttrName = null!, AttrNow = null!, AttrNext = null!;
    public GameObject AttrArrow = null!;

    /// <param name="next">None at the top, or where nothing changes.</param>
    public void Show(string name, string now, string? next = null)
    {
        AttrName.Content = name;
        AttrNow.Content = now;
        AttrNext.Content = next ?? "";
        AttrArrow.SetActive(next != null);
        AttrNext.GameObject.SetActive(next != null);
    }
}
