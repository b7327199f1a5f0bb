/*
 * The big ghost follows its creator and turns each readiness to attack into one small ghost. A
 * small ghost picks a random enemy, steers at it, strikes when their boxes touch, and roams until
 * it may attack again. Its kills call the big ghost's Attack, which is why that method checks the
 * limit itself. The big ghost holds the small ones in a list and takes them along when it ends.
 */
using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>
/// Hovers above its creator and lets small ghosts loose, one with each attack and each of their kills, eight in its life.
/// </summary>
public sealed class AiComp_Ghost : SummonBehaviour
{
    private const string SmallGhostPrefab = "Effect/Prefab/Hero_skill/FX_Skill_100009_attack";
    private const int MostGhosts = 8;
    private const float SmallAtkSpeed = 0.5f, SmallMoveSpeed = 8;

    /// <summary>A small ghost's part of the companions' attack, per 10000.</summary>
    private const int AtkPercent = 400;

    private static readonly Vector2 _initPos = new(0.5f, 1);

    private BigInteger _attack;

    public List<SummonsEntity> SmallGhosts { get; } = [];

    /// <summary>
    /// Read once from the player's hero, so small ghosts made later have the same attack as the
    /// first.
    /// </summary>
    public override void Initialize() => _attack = SkillDamage.OfCompanions(GameRules.player!.heroEntity!, AtkPercent);

    public override void Simulate(float timeScale)
    {
        Hover(Entity, Creator.GetPosition() + _initPos);
        if (!Entity.CanAttack) return;
        Attack();
        // Cleared even when the limit kept Attack from making a ghost.
        Entity.CanAttack = false;
    }

    public override void Attack()
    {
        // The list is emptied only in DeActive, so this limits the ghosts made in a lifetime, not
        // those present at one time.
        if (SmallGhosts.Count >= MostGhosts) return;
        SummonsEntity small = UnitManager.CreateSummon(SmallGhostPrefab, Entity.GetShootPos());
        // The big ghost is the creator here, not the hero. Since a small ghost's own time never
        // runs out, DeActive has to end it.
        small.SetData(Entity, null, _attack, SmallAtkSpeed, SummonsEntity.Forever, SmallMoveSpeed, new AiComp_Ghost_Small(this));
        SmallGhosts.Add(small);
    }

    public override void DeActive()
    {
        foreach (SummonsEntity small in SmallGhosts) small.DeActive();
        SmallGhosts.Clear();
        base.DeActive();
    }

    /// <summary>Curves at any enemy, and roams ahead of the party until it may strike again.</summary>
    private sealed class AiComp_Ghost_Small(AiComp_Ghost owner) : SummonBehaviour
    {
        private const float Arrived = 0.1f, DegreesEachStep = 15;
        private static readonly SkillVector _roamX = new(1, 3), _roamY = new(-0.5f, 1.2f);

        private Combat? _target;
        private Vector2 _targetPos;

        public override void Initialize()
        {
            // Its own place as the first goal counts as reached, so without an enemy it draws a
            // roaming point at once.
            _targetPos = Position;
            Entity.onKillUnit += _ => owner.Attack();
        }

        public override void Simulate(float timeScale)
        {
            // A new enemy is sought only when it may strike; until then the target stays null and
            // it roams.
            if (Entity.CanAttack && _target?.IsAlive() != true) _target = UnitManager.GetRandomEnemy();
            if (_target != null)
            {
                // Renewed at each step, so the curve follows an enemy that moves.
                _targetPos = _target.GetCenterPos();
                if (CollisionUtil.CheckCollision(Position, Entity.RectBox, _target.GetPosition(), _target.RectBox)) Attack();
            }
            else if (Vector2.Distance(_targetPos, Position) <= Arrived * timeScale)
            {
                _targetPos = owner.Creator.GetPosition() + new Vector2(_roamX.Draw(), _roamY.Draw());
            }
            Steer(timeScale);
        }

        private void Steer(float timeScale)
        {
            // The helper changes place and angle by reference, so it works on a copy of the place,
            // which is written back afterwards.
            Vector2 position = Position;
            RotationUtil.RotationToTarget(_targetPos, Entity.MoveSpeed, DegreesEachStep * timeScale, Time.FixedDeltaTime * timeScale,
                ref position, ref Entity.eulerAngles.Z);
            Position = position;
        }

        public override void Attack()
        {
            // Needs a target, which Simulate has checked. Dropping it afterwards, with its own
            // place as goal, starts the roaming.
            Hit(_target!);
            (_target, _targetPos, Entity.CanAttack) = (null, Position, false);
        }
    }
}
