using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// Moves a part of an effect along keys in seconds, written as those of figures are, and holds the last ones. It starts afresh
/// whenever its object is shown.
/// </summary>
public sealed class Keyframes : Component
{
    private KeyTrack? _move, _stretch, _turn, _fade;
    private WorldRenderer? _renderer;
    private float _time;

    /// <summary>World units from the parent.</summary>
    public string Move { set => _move = new KeyTrack(value); }

    public string Stretch { set => _stretch = new KeyTrack(value); }

    /// <summary>Degrees.</summary>
    public string Turn { set => _turn = new KeyTrack(value); }

    /// <summary>Opacity of the object's own picture, 0 to 1.</summary>
    public string Fade { set => _fade = new KeyTrack(value); }

    /// <summary>Seconds after which the keys begin again; 0 plays them once.</summary>
    public float Loop { get; set; }

    /// <summary>How fast time runs for it.</summary>
    public float Playback { get; set; } = 1;

    protected internal override void OnEnable()
    {
        _renderer = GameObject.GetComponent<WorldRenderer>();
        _time = 0;
        Show();
    }

    protected internal override void Update()
    {
        _time += Time.DeltaTime * Playback;
        if (Loop > 0) _time %= Loop;
        Show();
    }

    private void Show()
    {
        if (_move != null) Transform.LocalPosition = new Vector3(_move.At(_time, out float y), y, Transform.LocalPosition.Z);
        if (_stretch != null) Transform.LocalScale = new Vector3(_stretch.At(_time, out float height), height, 1);
        if (_turn != null) Transform.LocalRotation = _turn.At(_time);
        if (_fade != null && _renderer != null) _renderer.Color = _renderer.Color.WithAlpha(Math.Clamp(_fade.At(_time), 0, 1));
    }
}
