using System.Numerics;

namespace Kestrune.Client;

/// <summary>A reward on a ladder: dim until it is reached, glowing while it waits, ticked once taken.</summary>
public sealed class PrizeCell : UIParts
{
    private Tween? iconTween;
    private int _itemId;

    public Image QA_Kuang = null!, Icon = null!;
    public Text Count = null!;
    public GameObject light = null!, locked = null!, rewarded = null!, disable = null!;

    public bool CanReward { get; private set; }

    /// <param name="reward">"item_count"</param>
    /// <param name="frame">Without one, that of the item's grade.</param>
    public void Show(string reward, string? frame = null)
    {
        (_itemId, int count) = PairText.First(reward);
        ItemFace.Show(QA_Kuang, Icon, _itemId);
        if (frame != null) QA_Kuang.Show(frame);
        Count.Content = $"{count}";
        Count.GameObject.SetActive(count > 1);
    }

    /// <param name="claim">What a tap does while the reward can be taken; at other times it explains the item.</param>
    public void ShowState(bool isReached, bool isLocked, bool isTaken, Action claim)
    {
        bool waits = isReached && !isTaken;
        light.SetActive(waits);
        locked.SetActive(isLocked);
        rewarded.SetActive(isTaken && !isLocked);
        disable.SetActive(!isReached);
        iconTween = Pulse(iconTween, Icon.Transform, waits, 1.1f, 0.5f);
        CanReward = waits && !isLocked;
        GetComponent<FlagButton>()!.onClick.SetListener((_, _) =>
        {
            if (CanReward) claim();
            else ItemFace.Explain(Transform, _itemId);
        });
    }

    /// <summary>Ends a pulse, and begins the next if something waits.</summary>
    internal static Tween? Pulse(Tween? running, Transform icon, bool waits, float scale, float seconds)
    {
        running?.Kill();
        icon.LocalScale = Vector3.One;
        return waits ? Tween.Scale(icon, scale, seconds).Ease(Ease.InOutSine).Loop(yoyo: true) : null;
    }
}
