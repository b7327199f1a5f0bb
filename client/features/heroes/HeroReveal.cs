using System.Numerics;

namespace Kestrune.Client;

/// <summary>How the blocks of a hero's cards spring up. Times are seconds of the sequence.</summary>
public static class HeroReveal
{
    /// <summary>The card's own opening, for which its blocks wait.</summary>
    public const float Opening = 0.3f;

    private const float Small = 0.3f, Step = 0.2f;

    /// <summary>
    /// The hero, his name, what he has gained, and the button, one after the other. Until that one comes, a tap on what covers
    /// the card brings the rest of it at once.
    /// </summary>
    public static void Present(
        this Sequence card, float at, Transform figure, Transform name, Transform gain, Transform button, Button cover)
    {
        cover.GameObject.SetActive(true);
        cover.onClick.SetListener(card.Complete);
        card.InsertCall(at + 3 * Step, () => cover.GameObject.SetActive(false));
        card.InsertCall(at, () => SoundMgr.Ins.PlayByAudioId(SoundId.Reveal));
        card.Pop(at, figure, peak: 1.2f);
        card.Pop(at + Step, name, peak: 1.3f);
        card.Pop(at + 2 * Step, gain, peak: 1.3f);
        card.Pop(at + 3 * Step, button, peak: 1.3f, settle: Step);
    }

    public static void Pop(this Sequence card, float at, Transform block, float peak, float settle = 0.3f)
    {
        card.Appear(at, block, Small);
        card.Insert(at, Tween.Scale(block, peak, Step).Ease(Ease.OutBack));
        card.Insert(at + Step, Tween.Scale(block, 1, settle).Ease(Ease.OutBack));
    }

    public static void Appear(this Sequence card, float at, Transform block, float scale = 1) => card.InsertCall(at, () =>
    {
        block.LocalScale = new Vector3(scale, scale, 1);
        block.GameObject.SetActive(true);
    });
}
