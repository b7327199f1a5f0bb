using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// Moves a model away from where its unit stands: back from a blow, and head over heels from the last one. The fight
/// itself knows nothing of it.
/// </summary>
public sealed class RecoilComponent(Combat unit)
{
    private const float Shove = 0.1f, SpringBack = 14;

    /// <summary>The templates of both deaths wait as long, and go off as far away.</summary>
    private static readonly Flight _common = new(Seconds: 0.45f, Width: 1, Height: 0.5f), _boss = new(0.6f, 0.8f, 0.2f);

    private float _side, _shove, _fallen = -1;
    private Flight _flight;

    public void Hit(Combat attacker, float force)
    {
        _side = attacker.GetPosition().X > unit.GetPosition().X ? -1 : 1;
        // Whoever is large stands firm.
        _shove = MathF.Max(_shove, Shove * force / unit.ModelScale);
    }

    /// <summary>Throws the body away from the party; at the end nothing is left of it.</summary>
    public void Fall()
    {
        Flight usual = unit.IsBoss ? _boss : _common;
        // A wave that falls at once scatters.
        _flight = new Flight(usual.Seconds / MathF.Max(1, unit.TimeScale), usual.Width, usual.Height * Chance.Looks.Range(0.5f, 1.7f));
        (_side, _fallen) = (1, 0);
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
        _fallen += Time.DeltaTime / _flight.Seconds;
        if (_fallen < 1)
        {
            // Most of the way at first, and small only at the end.
            float height = _flight.Height * 4 * _fallen * (1 - _fallen);
            Place(_flight.Width * (1 - (1 - _fallen) * (1 - _fallen)), height);
            unit.LiftOff(height);
            unit.GetModelGo()?.Transform.LocalScale = new Vector3(unit.DrawnScale * (1 - MathF.Pow(_fallen, 12)));
            return;
        }
        _fallen = -1;
        unit.ShowModel(false);
    }

    private void Place(float way, float height)
    {
        if (unit.GetModelGo() is { } model) model.Transform.LocalPosition = unit.GetModelPosition() + new Vector3(_side * way, height, 0);
    }

    private readonly record struct Flight(float Seconds, float Width, float Height);
}
