using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Is thrown and falls. It meets nobody on its way; what happens where it lands is for whoever threw it.</summary>
public sealed class GravityProjectileEntity : BaseProjectile
{
    private float _gravity, _rangeY, dTime;
    private Vector2 _speed;

    /// <param name="dir">Without a target it flies in a random direction with an x between these two.</param>
    /// <param name="rangeY">It lands this far above or below its start.</param>
    /// <param name="gravity">Less than 0 falls.</param>
    public void FireProjectile(float shotSpeed, Vector2 dir, float rangeY, float gravity)
    {
        (_rangeY, _gravity, dTime) = (rangeY, gravity, 0);
        if (Target == null)
        {
            _speed = Vector2.Normalize(new Vector2(Chance.Fight.Range(dir.X, dir.Y), Chance.Fight.Range(0.3f, 0.5f))) * shotSpeed;
        }
        else
        {
            float time = MathF.Max(Vector2.Distance(OriginPos, TargetPos) / shotSpeed, Time.FixedDeltaTime);
            _speed = (TargetPos - OriginPos) / time - new Vector2(0, 0.5f * gravity * time);
        }
        EulerAngles = RotationUtil.LookAtTarget(Vector2.Zero, _speed);
    }

    protected override void OnSimulate(float deltaTime)
    {
        if (MathF.Abs(OriginPos.Y - CurPos.Y) >= _rangeY)
        {
            Hit(null);
            return;
        }
        dTime += deltaTime;
        CurPos += (_speed + new Vector2(0, _gravity * dTime)) * deltaTime;
    }
}
