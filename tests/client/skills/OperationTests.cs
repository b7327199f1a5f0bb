/*
 * Tries single skill operations against a hero and motionless dummies. Apart from the arithmetic
 * of the bonuses, which needs no battle, a test calls BeginQuietly first, because Hero and the
 * unit slots come from it, and then places its dummies. An operation runs either from a document
 * that Cast parses and deploys or from an object whose HandleEvent is called directly. Play then
 * lets time pass, and the outcome is read from Hits or from the points that an Ends has gathered.
 */
using System.Numerics;
using Kestrune.Skill.SkillSystem;
using static Kestrune.Skill.SkillSystem.TargetFilterType;
using static Kestrune.Skill.SkillSystem.TargetSelectorType;

namespace Kestrune.Tests.Client.Skills;

public sealed class OperationTests : SkillTest
{
    [Theory]
    [InlineData(Caster, 2, TargetFilterType.None, "1 3.9")]    // a radius reaches its square
    [InlineData(Caster, 0.9f, TargetFilterType.None, "")]
    [InlineData(Point, 1, TargetFilterType.None, "3.9 4.5")]
    [InlineData(Point, 1, ClosetDis, "3.9")]                   // nearest to the caster, not to the point
    [InlineData(Target, 0, TargetFilterType.None, "0")]        // the hero, though enemies are asked for
    [InlineData(Target, 1.1f, TargetFilterType.None, "1")]
    [InlineData(TargetSelectorType.None, 9, TargetFilterType.None, "")]
    public void Selecting(TargetSelectorType center, float radius, TargetFilterType filter, string places)
    {
        BeginQuietly(40001);
        foreach (float x in (float[])[1, 3.9f, 4.5f]) AddDummy(x);
        // Dead, and nearer than the others: it lies within both 0.9² = 0.81 and 2² = 4, so a
        // selection that took the dead would list 0.5 in the first two cases.
        AddDummy(0.5f).SetHealth(0);
        List<Combat> found = GetSkillTarget.GetTarget(Hero, new Vector2(4.4f, 0), Hero, center, radius, TargetEntityType.Enemy,
            filter);
        Assert.Equal(places, string.Join(' ', found.Select(unit => unit.GetPosition().X)));
    }

    [Theory]
    [InlineData("CasterAtk", 2, 20000)]
    [InlineData("Hero", 2, 20000)]
    [InlineData("Partner", 0, 20000)]  // the hero stands in
    [InlineData("Partner", 2, 8000)]   // the rate counts twice
    public void Damage_comes_from_its_source(string source, int companions, long damage)
    {
        BeginQuietly([.. Enumerable.Range(40001, companions)]);
        // A tenth of the hero's attack, so the damage tells whose attack was used. Two companions
        // give (1000 + 1000) × 2 × 2 = 8000, the hero 10000 × 2 = 20000.
        foreach (PartnerEntity partner in GameRules.Partners) Set(partner, AttrId.Attack, 1000);
        AddDummy(9);
        Cast(Damage(20000, source));
        Assert.Equal(damage, Assert.Single(Hits).Damage);
    }

    /// <summary>
    /// The fraction is dropped after each factor: 3 × 1.5 gives 4, 4 × 1.9 gives 7 and 7 × 1.4999
    /// gives 10. One cut at the end would leave 12 of 12.8.
    /// </summary>
    [Fact]
    public void Each_bonus_of_a_skill_is_cut_off_by_itself() =>
        Assert.Equal(10, new SkillEntity { Necklace_Damage = 5000, Wuzi_Damage = 9000, Star_Damge = 4999 }.WithBonuses(3));

    /// <summary>
    /// 25000 makes two whole rounds and 9999 none. The last row tries fifty times, so a chance of
    /// -1 that could ever succeed would very likely show.
    /// </summary>
    [Theory]
    [InlineData(9999, 100, 0)]
    [InlineData(25000, 100, 2)]
    [InlineData(500000, -1, 0)]
    public void Counts_are_per_ten_thousand_and_chances_plain_percent(int count, int chance, int hits)
    {
        BeginQuietly();
        AddDummy(1);
        string perhaps = Op("Probability", $"{Fixed("Value", chance)}<SucceedList>{Damage()}</SucceedList>");
        Cast(Op("Repetition", $"{Fixed("ExecuteCount", count)}<OpList>{perhaps}</OpList>"));
        Assert.Equal(hits, Hits.Count);
    }

    /// <summary>
    /// A single shot takes the angle as its direction. Several share it as a width: 40 over five
    /// shots makes steps of 10 from -20 to 20, and four shots keep those steps but leave out the
    /// middle.
    /// </summary>
    [Theory]
    [InlineData(1, 90, "90")]
    [InlineData(4, 40, "-20 -10 10 20")]
    [InlineData(5, 40, "-20 -10 0 10 20")]
    public void A_fan_spreads_evenly_and_its_shots_report_where_they_end(int count, float width, string degrees)
    {
        BeginQuietly();
        var ends = new Ends();
        var fan = new LineProjectileOperation { BulletPrefab = Shot, Count = count, EulerAngle = width, Range = 30, Speed = 60 };
        fan.OnHitCallBack.Add(ends);
        fan.HandleEvent(new SkillSender(Hero, null, null, default));
        // With no enemy in the way a shot flies its whole range, 30 / 60 = 0.5 seconds, and calls
        // back at the end of it.
        Play(1);
        IEnumerable<Vector2> ways = ends.Points.Select(point => point - Hero.GetShootPos());
        Assert.Equal(degrees,
            string.Join(' ', ways.Select(way => (int)MathF.Round(float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)))).Order()));
    }

    [Fact]
    public void An_effect_goes_on_where_its_unit_is_by_then()
    {
        BeginQuietly();
        EnemyEntity dummy = AddDummy(1);
        var ends = new Ends();
        new GenerateEffectOperation { EffectPrefab = Shot, Target = { Radius = 2 }, PointTime = 0.5f, PointEvent = [ends] }
            .HandleEvent(new SkillSender(Hero, null, null, default));
        // Moved out of the radius and killed before PointTime is over, so the expected point can
        // come neither from the place at the start nor from a new selection.
        dummy.moveComp!.ResetPosition(new Vector2(7, 0));
        dummy.SetHealth(0);
        Play(0.6f);
        Assert.Equal([new Vector2(7, 0)], ends.Points);
    }

    [Theory]
    [InlineData("DestructiveLaser", 19999, 4, 10)]  // whole attacks only
    [InlineData("DestructiveLaser", 19999, 4.01f, 0)]
    [InlineData("NapalmBombExplode", 19999, 1.5f, 1)]  // between two bombs, and burnt once
    [InlineData("NapalmBombExplode", 19999, 7, 0)]
    public void Scripts_reach_as_far_as_they_should(string script, int rate, float x, int attacks)
    {
        BeginQuietly();
        AddDummy(x);
        Define(TestSkill, Op("ExecuteScript", $"<ScriptName>{script}</ScriptName>"));
        // The argument belongs to the worn entity, so the skill is worn before it is cast; Cast
        // finds it by its id and keeps the rate.
        Wear(TestSkill).ArgBonus_0 = rate;
        Cast(TestSkill);
        Play(2.5f);
        // A sum, so it leaves open how the attacks are spread over the hits.
        Assert.Equal(attacks * Attack, Hits.Sum(hit => hit.Damage));
    }

    /// <summary>
    /// Stands in for a following operation and notes where it was called. The type handed to the
    /// base does not make it deal damage.
    /// </summary>
    private sealed class Ends() : BaseOperation(OperationType.Damage)
    {
        public List<Vector2> Points { get; } = [];
        public override void HandleEvent(SkillSender sender) => Points.Add(sender.TargetPos);
    }
}
