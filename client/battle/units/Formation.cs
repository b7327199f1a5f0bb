using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// Lets a wave stand in depth instead of in one heap: ranks of three and of two in turn, each enemy in a lane of its own.
/// Every rank reaches further than the one before it, so it stops behind that one, and it walks a little slower.
/// </summary>
public static class Formation
{
    private const int One = PerTenThousand.One;

    /// <summary>From rank to rank, in widths of those who stand in them.</summary>
    private const float RankGap = 1.1f;

    /// <summary>Arms and weapons stick out of a body's box; nobody gets less room than this.</summary>
    private const float LeastWidth = 0.36f;

    /// <summary>Each rank walks with this part of the speed of the one before.</summary>
    private const float RankSpeed = 0.95f;

    /// <summary>From so many on, a wave is drawn smaller: horns and axes would hide the neighbours' faces.</summary>
    private const int Crowd = 4;
    private const float SizeInCrowd = 0.85f;

    private static readonly float[][] _ranks = [[0, 0.42f, -0.42f], [-0.22f, 0.22f]];

    private static readonly (float Lane, float Further)[] _guardsAndGiants = [(-0.45f, 0), (0.05f, -0.2f), (0.5f, -0.1f), (-0.5f, 0.5f)];

    /// <summary>For enemies that have just been placed.</summary>
    public static void Arrange(List<EnemyEntity> wave)
    {
        // The tall stand behind the small, and those who shoot behind all.
        List<EnemyEntity> inOrder = [.. wave.OrderBy(enemy => enemy.attackType).ThenBy(enemy => enemy.ModelScale)];
        SetOffInOrder(inOrder.FindAll(enemy => !enemy.IsBoss));
        MakeRoom(wave);
        float distance = 0;
        for (int rank = 0, first = 0; first < inOrder.Count; rank++)
        {
            float[] lanes = _ranks[rank % _ranks.Length];
            AttackTypes arm = inOrder[first].attackType;
            List<EnemyEntity> members = [.. inOrder.Skip(first).Take(lanes.Length).Where(enemy => enemy.attackType == arm)];
            distance = FormRank(members, lanes, distance, MathF.Pow(RankSpeed, rank));
            first += members.Count;
        }
    }

    /// <summary>
    /// For a wave that sets off from one point: the hero is upon it before ranks can draw apart. Two giants take the edges of
    /// the path, and their two guards go before them; any other wave forms ranks.
    /// </summary>
    public static void ArrangeFromOnePoint(List<EnemyEntity> wave)
    {
        List<EnemyEntity> bySize = [.. wave.OrderBy(enemy => enemy.ModelScale)];
        if (bySize is not [_, var guard, var giant, _] || giant.ModelScale <= guard.ModelScale)
        {
            Arrange(wave);
            return;
        }
        foreach ((EnemyEntity enemy, (float lane, float further)) in bySize.Zip(_guardsAndGiants))
        {
            enemy.Lane = lane;
            ReachFurther(enemy, further);
        }
        MakeRoom(wave);
    }

    private static void MakeRoom(List<EnemyEntity> wave)
    {
        if (wave.Count < Crowd) return;
        foreach (EnemyEntity enemy in wave)
            if (enemy is { IsBoss: false, ModelScale: >= 1 }) enemy.MakeRoom(SizeInCrowd);
    }

    /// <summary>They trade their starting points, or one of the rear would stop early and stand in the others' way.</summary>
    private static void SetOffInOrder(List<EnemyEntity> enemies)
    {
        Vector2[] starts = [.. enemies.Select(enemy => enemy.GetPosition()).OrderBy(start => start.X)];
        for (int i = 0; i < starts.Length; i++) enemies[i].moveComp?.ResetPosition(starts[i]);
    }

    /// <summary>Answers with the distance from the hero at which the next rank can stand.</summary>
    private static float FormRank(List<EnemyEntity> members, float[] lanes, float distance, float speed)
    {
        float width = MathF.Max(LeastWidth, members.Max(enemy => enemy.RectBox.Width));
        distance = MathF.Max(distance, members.Max(enemy => enemy.GetAttackRange()));
        // The tallest takes the upper lane, where it hides nobody.
        IEnumerable<EnemyEntity> upwards = members.OrderBy(enemy => enemy.ModelScale).ThenBy(enemy => enemy.GetPosition().Y);
        foreach ((EnemyEntity enemy, float lane) in upwards.Zip(lanes.Take(members.Count).Order()))
        {
            // Where a wing is missing, the middle one steps aside: two giants would stand in each other.
            enemy.Lane = lane == 0 && members.Count == 2 ? lanes[^1] : lane;
            // The wings hang back, so that nobody stands right before another's face.
            ReachFurther(enemy, distance + MathF.Abs(lane) * width - enemy.GetAttackRange());
            enemy.EnemyMoveSpeed = (int)(enemy.EnemyMoveSpeed * speed);
            enemy.attrComp.CalculateAttributeById(AttrId.MoveSpeed);
        }
        return distance + width * RankGap;
    }

    private static void ReachFurther(EnemyEntity enemy, float further)
    {
        AttributeBase reach = enemy.attrComp.GetAttributeById(AttrId.AtkRange)!;
        reach.SetIntValue(reach.GetIntValue(false) + (long)(further * One));
    }
}
