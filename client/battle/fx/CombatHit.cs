namespace Kestrune.GamePlay;

/// <summary>The light on a body that was hit. It fades in frames, whatever the battle speed.</summary>
public struct CombatHit
{
    /// <summary>Seconds that the light of a blow lasts; a longer one waits at its brightest first.</summary>
    public const float FadeTime = 0.3f;

    private const float Brightest = 0.65f;

    private float hitTimer;

    public readonly bool isHit => hitTimer > 0;

    public void TriggerHit(float time) => hitTimer = time;

    /// <summary>One frame. Answers with how bright the body is now, 0 at the end.</summary>
    public float Fade()
    {
        hitTimer = MathF.Max(0, hitTimer - Time.DeltaTime);
        float left = MathF.Min(hitTimer / FadeTime, 1);
        return Brightest * left * left * left;
    }
}
