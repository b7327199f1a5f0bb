namespace Kestrune.Client;

/// <summary>Ends an effect in a view when it has played.</summary>
public sealed class EffectCircle : Component
{
    private float runningTime;

    /// <summary>Seconds.</summary>
    public float Life { get; set; } = 1;

    /// <summary>Off: it is only hidden, and plays again when somebody shows it.</summary>
    public bool NeedDestroy { get; set; } = true;

    protected override void OnEnable() => runningTime = 0;

    protected override void Update()
    {
        runningTime += Time.DeltaTime;
        if (runningTime < Life) return;
        if (NeedDestroy) GameObject.Destroy(GameObject);
        else GameObject.SetActive(false);
    }
}
