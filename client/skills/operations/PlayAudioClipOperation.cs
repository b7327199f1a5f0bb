/*
 * Starting it only hands the delay and the sender to Wait; the sound itself is played in Resume.
 */
namespace Kestrune.Skill.SkillSystem;

/// <summary>Plays a sound, perhaps a little later.</summary>
public sealed class PlayAudioClipOperation() : BaseOperation(OperationType.PlayAudioClip)
{
    public float PlayDelay { get; set; }
    public int AudioClipId { get; set; }

    public override void HandleEvent(SkillSender sender) => Wait(PlayDelay, sender);

    protected override void Resume(SkillSender sender) => BattleSound.Play(AudioClipId);
}
