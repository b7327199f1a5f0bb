/*
 * HandleEvent summons the hornets and schedules Simulate for as long as they live. Simulate turns
 * the circle and places just those hornets whose Follow is true; during an attack a hornet places
 * itself. A hornet's index is at once its place in the list, its place on the circle and the
 * number its behaviour gets.
 */
using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>
/// Three hornets on a turning circle above the caster. The level's numbers are their part of the companions' attack, their
/// stings a second and their life.
/// </summary>
public sealed class Exe_PartnerAction : IExecuteScript
{
    private const string HornetPrefab = "Effect/Prefab/Hero_skill/FX_Skill_100006_bee";
    private const int Swarm = 3;
    private const float Radius = 0.35f, AngularSpeed = 100;
    private static readonly Vector2 _flyOffset = new(0.45f, 1.3f);

    private readonly List<AiComp_GiantHornet> _hornets = [];
    private Combat _owner = null!;
    private float _angle;

    public void HandleEvent(SkillSender sender)
    {
        // Set before the hornets are made, because PlaceOf reads it for their starting points.
        _owner = sender.Owner;
        BigInteger attack = SkillDamage.OfCompanions(_owner, ValueSource.Of(ValueArgType.Arg_0).GetValue(sender.Skill));
        float atkSpeed = ValueSource.Of(ValueArgType.Arg_1).GetFloat(sender.Skill);
        float duration = ValueSource.Of(ValueArgType.Arg_2).GetFloat(sender.Skill);
        for (int i = 0; i < Swarm; i++) _hornets.Add(CreateHornet(i, attack, atkSpeed, duration));
        SkillManager.Ins.AddSimulateAction(Simulate, duration);
    }

    private AiComp_GiantHornet CreateHornet(int index, BigInteger attack, float atkSpeed, float duration)
    {
        var hornet = new AiComp_GiantHornet(index);
        UnitManager.CreateSummon(HornetPrefab, PlaceOf(index)).SetData(_owner, null, attack, atkSpeed, duration, 0, hornet);
        return hornet;
    }

    private void Simulate(float timeScale)
    {
        // Degrees: at a time scale of 1 a full turn takes 3.6 seconds. The angle goes on for
        // hornets that are away too, so a returning one takes its own place again and the spacing
        // holds.
        _angle += AngularSpeed * Time.FixedDeltaTime * timeScale;
        for (int i = 0; i < Swarm; i++)
            if (_hornets[i].Follow) _hornets[i].Entity.SetPosition(PlaceOf(i));
    }

    /// <summary>
    /// The hornets sit 120 degrees apart, at 0, 120 and 240 plus the common angle, around a centre
    /// that moves with the caster.
    /// </summary>
    private Vector2 PlaceOf(int index) =>
        RotationUtil.RotateAround(_owner.GetPosition() + _flyOffset, Radius, _angle + 360f / Swarm * index);
}
