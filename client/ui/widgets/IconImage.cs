namespace Kestrune.Client;

/// <summary>An image that loads its picture by key and shows nothing until it is there.</summary>
public sealed class IconImage : Image
{
    /// <summary>
    /// "" and "0" show nothing. A load that is still on its way is forgotten: recycled cells change their picture often.
    /// </summary>
    public void SetIconKey(string key, bool setNative = false, Action? callback = null)
    {
        Blank();
        if (key is "" or "0") return;
        Load(key, () =>
        {
            if (!this.Exists()) return;
            Color = Color.WithAlpha(1);
            if (setNative) SetNativeSize();
            callback?.Invoke();
        });
    }
}
