namespace Kestrune.GamePlay;

/// <summary>
/// All effects of one template: those that play, and the models that wait for the next one. They wait here because one blast on a
/// crowd would fill the <see cref="GameObjectPool"/>, and leave no room for anybody else.
/// </summary>
public sealed class EffectKind
{
    /// <summary>More of the same are one heap to the eye, and hide the fight.</summary>
    public const int MostAtOnce = 16;

    /// <summary>So long an effect is seen at least, before a newer one takes its place.</summary>
    private const float ShortestShow = 0.25f;

    private readonly List<ParticleEntity> _playing = [];
    private readonly Stack<GameObject> _spare = new();

    /// <summary>Whether there is room for one more to be seen; the oldest may have to give way.</summary>
    public bool Admits(ParticleEntity effect)
    {
        if (_playing.Count == MostAtOnce)
        {
            if (_playing[0].Age < ShortestShow) return false;
            _playing[0].Vanish();
        }
        _playing.Add(effect);
        return true;
    }

    public void Remove(ParticleEntity effect) => _playing.Remove(effect);

    public GameObject? TakeSpare() => _spare.TryPop(out GameObject? model) && model.Exists() ? model : null;

    public void KeepSpare(GameObject model)
    {
        model.SetActive(false);
        _spare.Push(model);
    }
}
