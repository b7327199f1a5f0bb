/*
 * Fires projectiles in a running battle and checks where, on whom and how often they report a hit.
 * A test calls Begin first, makes its shots with Shoot, launches them through the FireProjectile
 * of their own type and lets time pass with Play. Impacts come back through a callback into _hits,
 * where the SkillSender tells the target and the place. The last two tests need no flight: one
 * checks the arithmetic of shadows, the other the hit shapes of the models in the tables.
 */
using System.Numerics;
using Kestrune.Skill.SkillSystem;

namespace Kestrune.Tests.Client.Battle;

public class FlightTests : BattleTest
{
    /// <summary>
    /// xUnit makes a new instance for each case, so the list starts empty and the counts concern
    /// one battle only.
    /// </summary>
    private readonly List<SkillSender> _hits = [];

    private T Shoot<T>(Vector2 aim, Combat? target = null) where T : BaseProjectile, new()
    {
        var shot = ProjectileManager.CreateProjectile<T>("Bullet/Partner_40001_weapon", Hero.GetShootPos());
        shot.InitProjectile(new SkillSender(Hero, null, target, aim), _hits.Add, 0, 0);
        return shot;
    }

    [Theory]
    [InlineData(3)]
    [InlineData(47)]   // steps of almost a unit jump over the aim
    [InlineData(400)]
    public void Every_straight_or_bent_shot_ends_at_its_aim(float speed)
    {
        Begin();
        var aim = new Vector2(5, 1);
        Shoot<LineProjectileEntity>(aim).FireProjectile(Vector2.Zero, aim, speed, TargetEntityType.Enemy, true);
        Shoot<BezierProjectileEntity>(aim).FireProjectile(speed, 0.6f, 0.3f);
        // Aimed at its own starting point, this curve has no length, yet it must report a hit too.
        // That makes three hits, of which only two lie near (5, 1).
        Shoot<BezierProjectileEntity>(Hero.GetShootPos()).FireProjectile(speed, 0, 0);
        // At the slowest speed the straight way of about 5.1 units takes 1.7 seconds, so 2.5 are
        // enough.
        Play(2.5f);
        Assert.Equal(3, _hits.Count);
        Assert.Equal(2, _hits.Count(hit => Vector2.Distance(aim, hit.TargetPos) <= 0.101f));
        Assert.All(_hits, hit => Assert.Null(hit.Target));
        Assert.Equal(0, ProjectileManager.GetAllProjectileCount(UnitTypes.Hero));
    }

    [Fact]
    public void A_straight_shot_stops_at_the_first_enemy_in_its_way()
    {
        Begin();
        // The farther enemy is added first, so a shot that took enemies in order of creation would
        // fail. In 2 seconds at speed 5 it could fly all 9 units, so a single hit also proves that
        // it stopped.
        Combat behind = AddEnemy(4), first = AddEnemy(2);
        Shoot<LineProjectileEntity>(default)
            .FireProjectile(new Vector2(0, 0.2f), new Vector2(9, 0.2f), 5, TargetEntityType.Enemy, true);
        Play(2);
        Assert.Same(first, Assert.Single(_hits).Target);
        Assert.NotSame(behind, _hits[0].Target);
    }

    [Theory]
    [InlineData(TargetEntityType.None, false)]
    [InlineData(TargetEntityType.Hero, false)]
    [InlineData(TargetEntityType.Hero | TargetEntityType.Enemy, true)]
    [InlineData(TargetEntityType.Partner, true)]
    [InlineData(TargetEntityType.Summoner, true)]
    public void A_straight_shot_at_a_kind_that_is_not_told_apart_takes_anybody(TargetEntityType type, bool hitsEnemy)
    {
        if (type is TargetEntityType.Partner or TargetEntityType.Summoner) ExpectError("暂不处理类型");
        Begin();
        Combat enemy = AddEnemy(3);
        // The way of 3.5 units takes 0.7 seconds, within the one played. A shot that may not take
        // the enemy still reports one hit at the end of its way, with a null target.
        Shoot<LineProjectileEntity>(default).FireProjectile(new Vector2(1.5f, 0.2f), new Vector2(5, 0.2f), 5, type, true);
        Play(1);
        Assert.Same(hitsEnemy ? enemy : null, Assert.Single(_hits).Target);
    }

    [Theory]
    [InlineData(4, 6, true)]
    [InlineData(60, 2, true)]    // far too fast for its turns
    [InlineData(60, 2, false)]
    [InlineData(60, 45, false)]
    public void Every_hunter_catches_its_enemy(float speed, float turn, bool looksForAnother)
    {
        Begin();
        Shoot<AutoCruiseProjectileEntity>(default)
            .FireProjectile(new Vector2(turn), new Vector2(60, 120), new Vector2(0.1f), new Vector2(2), new Vector2(-0.5f, 0.8f),
                new Vector2(speed), looksForAnother);
        // Without an enemy the hunter must stay in the air and report nothing; the prey appears
        // only after a second. It has to be found even if looksForAnother is false.
        Play(1);
        Assert.Empty(_hits);

        EnemyEntity enemy = AddEnemy(3);
        Play(6);
        Assert.Same(enemy, Assert.Single(_hits).Target);
    }

    [Fact]
    public void A_thrown_shot_lands_below_its_start_even_when_thrown_at_its_own_place()
    {
        Begin();
        EnemyEntity enemy = AddEnemy(2);
        Shoot<GravityProjectileEntity>(enemy.GetPosition(), enemy).FireProjectile(3, default, 0.3f, -9);
        // Start and aim coincide here, so there is no distance to derive the throw from. Both
        // shots must still end at least 0.3 away in height, the number given to each throw.
        Shoot<GravityProjectileEntity>(Hero.GetShootPos(), enemy).FireProjectile(3, default, 0.3f, -9);
        Play(3);
        Assert.Equal(2, _hits.Count);
        Assert.All(_hits, hit => Assert.True(MathF.Abs(hit.TargetPos.Y - Hero.GetShootPos().Y) >= 0.3f));
    }

    [Fact]
    public void A_pause_holds_every_shot_in_the_air()
    {
        Begin();
        MainStageMgr.Ins.PauseGame(false);
        Shoot<BezierProjectileEntity>(new Vector2(1, 0)).FireProjectile(5, 0, 0);
        // Not made by Shoot, this beam has no callback into _hits. It therefore counts among the
        // projectiles, two while paused and none afterwards, but never among the hits.
        ProjectileManager.CreateProjectile<LineRenderProjectileEntity>("Effect/Prefab/common/FX_Beam01", default).Step(Hero, Hero);
        Play(3);
        Assert.Empty(_hits);
        Assert.Equal(2, ProjectileManager.GetAllProjectileCount(UnitTypes.Hero));

        MainStageMgr.Ins.ResumeGame(false);
        Play(1);
        Assert.Single(_hits);
        Assert.Equal(0, ProjectileManager.GetAllProjectileCount(UnitTypes.Hero));
    }

    [Theory]
    [InlineData(4, -2, 2, -1)]
    [InlineData(-4, 2, -2, 1)]
    [InlineData(0, 3, 0, 0)]
    public void Shadows_run_along_the_ground(float toX, float toY, float atX, float atY)
    {
        Begin();
        var shadow = new ProjectileShadowEntity();
        shadow.SetShadowPos(Vector2.Zero, new Vector2(toX, toY));
        // The shadow takes its x from the shot and its y from the line on the ground; the height 7
        // must not matter. For (4, -2) at x = 2 that gives 2 × -2 / 4 = -1. A line straight up has
        // no slope, and y stays at the start's 0.
        shadow.CalculatePos(new Vector2(atX, 7));
        Assert.Equal(new Vector2(atX, atY), shadow.GetPosition());
    }

    [Fact]
    public void Every_fighter_of_the_tables_has_a_body_to_hit_and_an_unknown_model_has_none()
    {
        Begin();
        EntityVertexMgr anchors = EntityVertexMgr.Ins;
        IEnumerable<string> models = EnemyConfigTable.Ins.Rows.Select(enemy => enemy.Resc)
            .Concat(HeroListConfigTable.Ins.Rows.Select(hero => hero.heroresource))
            .Concat(CompanionCombineConfigTable.Ins.Rows.Select(companion => companion.Resc));
        // The pattern also fails on null, and the key passed as message names the model that lacks
        // a usable shape.
        Assert.All(models.Distinct(), key => Assert.True(anchors.GetEntityCollider(key) is { top.Y: > 0, rect.Width: > 0 }, key));
        Assert.Null(anchors.GetEntityCollider("Nobody"));
        Assert.Same(ProjectileVertex.Default, anchors.GetProjectileCollider("Nobody"));
    }
}
