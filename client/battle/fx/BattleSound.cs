namespace Kestrune.GamePlay;

/// <summary>Sounds of blows and shots. Of equal ones at the same moment only the first is heard: together they are merely loud.</summary>
public static class BattleSound
{
    private const double Apart = 0.06;

    private static readonly Dictionary<int, double> _last = [];

    /// <summary>0 is no sound.</summary>
    public static void Play(int audioId)
    {
        if (audioId == 0 || Time.UnscaledNow - _last.GetValueOrDefault(audioId, -1) is >= 0 and < Apart) return;
        _last[audioId] = Time.UnscaledNow;
        SoundMgr.Ins.PlayByAudioId(audioId);
    }
}
