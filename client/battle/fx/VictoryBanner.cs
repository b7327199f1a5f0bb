using System.Numerics;

namespace Kestrune.Client;

/// <summary>
/// The banner of a won fight ("Battle/VictoryBanner"): it springs up over the fight and sinks behind the panel below, in real
/// time.
/// </summary>
public static class VictoryBanner
{
    /// <summary>From one height in its parent to another.</summary>
    public static void Play(RectTransform banner, float from, float to)
    {
        SoundMgr.Ins.PlayByAudioId(SoundId.Victory);
        Tween.KillAll(banner);
        banner.GameObject.SetActive(true);
        banner.LocalPosition = new Vector3(0, from, 0);
        banner.LocalScale = new Vector3(0.3f, 0.3f, 1);
        Tween.Scale(banner, 1, 0.7f).Ease(Ease.OutElastic).Unscaled();
        Tween.MoveY(banner, to, 0.5f).Ease(Ease.OutSine).Delay(1).Unscaled().OnComplete(() => banner.GameObject.SetActive(false));
    }
}
