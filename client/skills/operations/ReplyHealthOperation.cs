using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Heals whoever acts a few times, first after one interval. A new start takes over a run that has not ended.</summary>
public sealed class ReplyHealthOperation() : BaseOperation(OperationType.ReplyHealth)
{
    /// <summary>Seconds by which the ticking outlasts the sum of its intervals, each of which ends a little late.</summary>
    private const float Spare = 0.5f;

    private int count;
    private float timer;
    private BigInteger reply;
    private Combat patient = null!;

    /// <summary>Each time, as a part of full health.</summary>
    public ValueSource ReplyValue { get; set; } = ValueSource.Zero;

    public ValueSource ReplyCount { get; set; } = ValueSource.Zero;
    public float Interval { get; set; }

    public override bool KeepsNotes => true;

    public override void HandleEvent(SkillSender sender)
    {
        (patient, count, timer) = (sender.Owner, ReplyCount.GetCount(sender.Skill), Interval);
        reply = patient.GetBigAttrValue(AttrId.Hp, true).Times(ReplyValue.GetValue(sender.Skill));
        SkillManager.Ins.AddSimulateAction(Tick, Interval * count + Spare);
    }

    private void Tick(float timeScale)
    {
        if (count <= 0) return;
        timer -= Time.FixedDeltaTime * timeScale;
        if (timer > 0) return;
        (count, timer) = (count - 1, Interval);
        // Health would raise a fallen hero in the middle of his defeat.
        if (patient.IsAlive()) patient.RestoreHealth(reply);
    }
}
