namespace Kestrune.Client;

// The look of what can't be used just now.
public static partial class SpriteUtil
{
    public static bool IsGrey(this Graphic graphic) => graphic.Look.Grey > 0;

    internal static void SetGrey(this Graphic graphic, bool grey) =>
        graphic.Look = graphic.Look with { Grey = (byte)(grey ? 255 : 0) };

    /// <summary>Greys all images of an object and below.</summary>
    public static void SetToGrayImage(GameObject it, bool includeHide) => SetGrey(it, true, includeHide);

    public static void RevertFromGrayImage(GameObject it, bool includeHide) => SetGrey(it, false, includeHide);

    public static void SetToGrayImageSingle(GameObject it) => it.GetComponent<Image>()?.SetGrey(true);

    public static void RevertFromGrayImageSingle(GameObject it) => it.GetComponent<Image>()?.SetGrey(false);

    private static void SetGrey(GameObject it, bool grey, bool includeHide)
    {
        // An inactive object's own image counts all the same.
        it.GetComponent<Image>()?.SetGrey(grey);
        foreach (Image image in it.GetComponentsInChildren<Image>(includeHide)) image.SetGrey(grey);
    }
}
