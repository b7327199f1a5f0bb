using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The camera walks along with the hero and looks a little ahead of him.</summary>
public sealed class CameraEntity(Camera camera) : EntityBase
{
    private const float Ease = 6;

    public const float UsualDepth = -25;

    /// <summary>Height in the world at which the main screen begins. Bars and numbers of giants stay below.</summary>
    public const float Ceiling = 1.9f;

    private readonly Transform cameraRoot = camera.Transform.Parent!;
    private float curOffset;
    private Tween? shakeTween;

    public bool NeedFollow;

    /// <summary>How far ahead it looks while the hero walks, and while he stands.</summary>
    public float MovingOffset, StopOffset;

    /// <summary>The depth it eases to.</summary>
    public float TargetZOffset = UsualDepth;

    /// <summary>What the main screen's right-hand entrances cover of the world: they hang below the <see cref="Ceiling"/>.</summary>
    public Box Entrances => new(camera.Transform.Position.X + 1.4f, 1.2f, 1.3f, 1.8f);

    /// <summary>Where the picture ends ahead.</summary>
    public float RightEdge => camera.Transform.Position.X + 2.65f;

    public Camera GetCamera() => camera;

    public override void Initialize(Vector2 pos) => cameraRoot.LocalPosition = new Vector3(pos, cameraRoot.LocalPosition.Z);
    public override void Simulate() { }
    public override void Deactive() { }

    public override void Visualize()
    {
        if (GameRules.player?.heroEntity is not { } hero || !cameraRoot.Exists()) return;
        // A long frame reaches the aim instead of swinging past it.
        float part = MathF.Min(Time.DeltaTime * Ease, 1);
        if (NeedFollow)
        {
            curOffset = float.Lerp(curOffset, hero.IsMoving ? MovingOffset : StopOffset, part);
            MoveTo(hero.GetPosition().X + curOffset);
        }
        Vector3 at = cameraRoot.LocalPosition;
        cameraRoot.LocalPosition = at with { Z = float.Lerp(at.Z, TargetZOffset, part) };
    }

    public void ResetCameraPos()
    {
        if (GameRules.player?.heroEntity is not { } hero || !cameraRoot.Exists()) return;
        curOffset = StopOffset;
        MoveTo(hero.GetPosition().X + curOffset);
    }

    /// <summary>World units and seconds.</summary>
    public void StartCameraShake(float strength, float duration)
    {
        if (!GameSettingMgr.Ins.IsOnShake || !camera.Exists()) return;
        shakeTween?.Kill();
        camera.Transform.LocalPosition = Vector3.Zero;
        shakeTween = Tween.Shake(camera.Transform, strength, duration, 10);
    }

    private void MoveTo(float x)
    {
        cameraRoot.LocalPosition = cameraRoot.LocalPosition with { X = x };
        position = new Vector2(x, cameraRoot.LocalPosition.Y);
    }
}
