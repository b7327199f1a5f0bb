using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// Moves a model away from where its unit stands: back from a blow, and head over heels from the last one. The fight
/// itself knows nothing of it.
/// </summary>
public sealed class RecoilComponent(Combat unit)
{
    private const float Shove = 0.1f, SpringBack = 14;
    private const float FallTime = 0.42f, FallWidth = 0.75f, FallHeight = 0.42f;

    private float _side, _shove, _fallen = -1;

    public void Hit(Combat attacker, float force)
    {
        _side = attacker.GetPosition().X > unit.GetPosition().X ? -1 : 1;
        // Whoever is large stands firm.
        _shove = MathF.Max(_shove, Shove * force / unit.ModelScale);
    }

    /// <summary>Throws the body away; at the end nothing is left of it.</summary>
    public void Fall(Combat attacker)
    {
        Hit(attacker, 1);
        _fallen = 0;
        unit.PlayAnimation(EntityActionType.Death, 0.85f);
    }

    public void Visualize()
    {
        if (_fallen >= 0) FallOn();
        else if (_shove > 0) SwingBack();
    }

    private void SwingBack()
    {
        _shove *= MathF.Exp(-SpringBack * Time.DeltaTime);
        if (_shove < 0.002f) _shove = 0;
        Place(_shove, 0);
    }

    private void FallOn()
    {
        _fallen += Time.DeltaTime / FallTime;
        if (_fallen < 1)
        {
            // Most of the way at first, and small only at the end.
            float height = FallHeight * 4 * _fallen * (1 - _fallen);
            Place(FallWidth * (1 - (1 - _fallen) * (1 - _fallen)), height);
            unit.LiftOff(height);
            if (unit.GetModelGo() is { } model) model.Transform.LocalScale = new Vector3(unit.ModelScale * (1 - MathF.Pow(_fallen, 4)));
            return;
        }
        _fallen = -1;
        unit.ShowModel(false);
    }

    private void Place(float way, float height)
    {
        if (unit.GetModelGo() is { } model) model.Transform.LocalPosition = unit.GetModelPosition() + new Vector3(_side * way, height, 0);
    }
}
