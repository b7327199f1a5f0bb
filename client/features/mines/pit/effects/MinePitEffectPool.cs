namespace Kestrune.Client;

/// <summary>Copies of one effect. It grows to the largest number that have played at once.</summary>
internal sealed class MinePitEffectPool<T>(T template) where T : Component
{
    private readonly Stack<T> _idle = [];

    /// <param name="play">Starts a copy, and gives the tween at whose end it is free again.</param>
    public void Play(Func<T, Tween> play)
    {
        if (!_idle.TryPop(out T? effect)) effect = template.GameObject.Copy(template.Transform.Parent).GetComponent<T>()!;
        effect.GameObject.SetActive(true);
        play(effect).Link(effect).OnComplete(() =>
        {
            effect.GameObject.SetActive(false);
            _idle.Push(effect);
        });
    }
}
