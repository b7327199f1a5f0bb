namespace Kestrune.Client;

/// <summary>The marks of an entrance: a red dot for what can be had now, else an advert dot for what an advert brings.</summary>
/// <param name="Events">Events after which the answer may be another.</param>
internal sealed record EntranceDots(GameObject Red, GameObject? Advert, Func<(bool Red, bool Advert)> Ask, params int[] Events)
{
    public EntranceDots(GameObject red, Func<bool> isRed, params int[] events) : this(red, null, () => (isRed(), false), events) { }

    public void Refresh(bool isOpen)
    {
        (bool red, bool advert) = isOpen ? Ask() : default;
        Looks.ShowDots(Red, Advert, red, advert);
    }
}
