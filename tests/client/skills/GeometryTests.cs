/*
 * Checks the plane geometry behind shots and summons against points and angles worked out by hand.
 * The first test compares curve points, middle points and directions within a small distance. The
 * second lets a homing shot turn for one second.
 */
using System.Numerics;
using Kestrune.Skill.SkillSystem;

namespace Kestrune.Tests.Client.Skills;

/// <summary>The curves and turns of shots and summons.</summary>
public sealed class GeometryTests
{
    [Fact]
    public void Points_lie_where_they_should()
    {
        // GetMiddlePos goes 0.5 of the way along and 0.2 of the length sideways: (5, 2) on a line
        // of 10. A share of 1.5 stops at the end, and looking at one's own place gives no
        // direction.
        Vector2 origin = Vector2.Zero;
        RotationUtil.LookAtTarget(origin, new(0, 5), out Vector2 up);
        RotationUtil.LookAtTarget(origin, origin, out Vector2 nowhere);
        (Vector2 Expected, Vector2 Actual)[] points =
        [
            (new(1, 1), BezierCurve.Bezier(origin, new(1, 2), new(2, 0), 0.5f)),
            (new(2, 3), BezierCurve.Bezier([origin, new(0, 4), new(4, 4), new(4, 0)], 0.5f)),
            (new(7, 7), BezierCurve.Bezier([new(7, 7)], 0.5f)),
            (new(5, 2), BezierCurve.GetMiddlePos(origin, new(10, 0), 0.2f, 0.5f)),
            (new(10, 2), BezierCurve.GetMiddlePos(origin, new(10, 0), 0.2f, 1.5f)),
            (new(2, 0), RotationUtil.RotateAround(origin, 2, 90)),
            (new(0, 1), up),
            (origin, nowhere),
        ];
        Assert.All(points, point => Assert.True(Vector2.Distance(point.Expected, point.Actual) < 1e-4f, $"{point}"));
    }

    /// <summary>
    /// The angle is not wrapped: from 355 towards 5 it goes on to 365, and -725 stands for -5,
    /// which is 10 short of 5.
    /// </summary>
    [Theory]
    [InlineData(0, 90, 15)]
    [InlineData(0, 270, -15)]
    [InlineData(355, 5, 365)]
    [InlineData(-725, 5, -715)]
    public void A_homing_shot_turns_the_short_way_and_no_further_than_it_may(float angle, float wanted, float turned)
    {
        Vector2 position = Vector2.Zero;
        RotationUtil.RotationToTarget(RotationUtil.Facing(wanted), speed: 1, angleSpeed: 15, deltaTime: 1, ref position, ref angle);
        Assert.Equal(turned, angle, 0.01f);
    }
}
