using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Shakes the battle's camera while the effect it stands in is shown.</summary>
public sealed class CameraShake : Component
{
    /// <summary>World units of a shake for each unit of strength.</summary>
    private const float Unit = 0.02f;

    private KeyTrack _curve = new("0:1 1:0");
    private Camera? _camera;
    private bool _shake;
    private float _delay, _timer, _frameTime;

    /// <summary>Seconds before it starts.</summary>
    public float Delay { get; set; }

    /// <summary>How strong it is at which time, as in "0:0 .2:1 1:0".</summary>
    public string Curve { set => _curve = new KeyTrack(value); }

    /// <summary>The curve runs this much faster than time.</summary>
    public float Speed { get; set; } = 2;

    /// <summary>Where on the curve it ends.</summary>
    public float Duration { get; set; } = 1;

    public float Strength { get; set; } = 5;

    /// <summary>Jumps a second.</summary>
    public float ShakeFps { get; set; } = 45;

    /// <summary>Seconds of the wait for the first jump that count as passed.</summary>
    public float FrameTime { get; set; } = 0.003f;

    protected override void OnEnable()
    {
        if (GameSettingMgr.Ins.IsOnShake) StartShake();
    }

    protected override void OnDisable() => Stop();

    /// <summary>Whatever the player's settings say.</summary>
    public void StartShake()
    {
        _camera = GameRules.Camera?.GetCamera();
        _shake = _camera != null;
        (_delay, _timer, _frameTime) = (0, 0, FrameTime);
    }

    protected override void LateUpdate()
    {
        if (!_shake) return;
        if (_delay < Delay)
        {
            _delay += Time.DeltaTime;
            return;
        }
        if (_timer >= Duration || !_camera.Exists())
        {
            Stop();
            return;
        }
        float strength = _curve.At(_timer) * Strength * Unit;
        _timer += Time.DeltaTime * Speed;
        _frameTime += Time.DeltaTime;
        if (_frameTime <= 1 / ShakeFps) return;
        _frameTime = 0;
        _camera.Transform.LocalPosition = new Vector3(strength * Side(), strength * Side(), 0);
    }

    private static int Side() => Chance.Looks.Range(0, 2) * 2 - 1;

    private void Stop()
    {
        if (_shake && _camera.Exists()) _camera.Transform.LocalPosition = Vector3.Zero;
        _shake = false;
    }
}
