/*
 * Moves all the pieces on one shared sequence, which ends only when the slowest piece has arrived,
 * so the pool cannot take the copy back early.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>Pieces of ore tremble in their cell, scatter, and fly to the counter, each in its own time.</summary>
public sealed class MinePitMineFlyEffect : UIParts
{
    private const float Scatter = 50, ScatterSeconds = 0.2f;

    public Transform[] _rewardList = null!;

    public Tween Play(Vector3 start, Vector3 end)
    {
        Sequence flight = Tween.Sequence();
        foreach (Transform piece in _rewardList)
        {
            // Drawn anew for each piece. With 0.3 the piece trembles until 0.3 s, scatters until
            // 0.5 s and lands between 1.2 and 1.5 s.
            float loose = Chance.Looks.Range(0.1f, 0.4f);
            var aside = new Vector3(Chance.Looks.Range(-Scatter, Scatter), Chance.Looks.Range(-Scatter, Scatter), 0);
            piece.Position = start;
            flight.Insert(0, Tween.Shake(piece, 10, loose).Ease(Ease.Linear))
                .InsertCall(loose, () => SoundMgr.Ins.PlayByAudioId(SoundId.Fly))
                .Insert(loose, Tween.MoveInWorld(piece, start + aside, ScatterSeconds).Ease(Ease.Linear))
                .Insert(loose + ScatterSeconds, Tween.MoveInWorld(piece, end, Chance.Looks.Range(0.7f, 1f)).Ease(Ease.OutSine));
        }
        return flight;
    }
}
