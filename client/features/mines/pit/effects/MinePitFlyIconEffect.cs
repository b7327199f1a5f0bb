using System.Numerics;

namespace Kestrune.Client;

/// <summary>An item's icon leaps out of its cell, swings past its goal and drops onto it.</summary>
public sealed class MinePitFlyIconEffect : UIParts
{
    private const float Seconds = 0.8f, LongestRise = 0.7f;
    private const float _rightPos = 60, _upPos = 110;  // how far it swings past, and how high it leaps

    public IconImage _icon = null!;

    public Tween Play(Vector3 start, Vector3 end, int itemId)
    {
        SoundMgr.Ins.PlayByAudioId(SoundId.Fly);
        Transform.Position = end;
        Transform icon = _icon.Transform;
        icon.Position = start;
        icon.LocalScale = new Vector3(0.3f, 0.3f, 1);
        _icon.Picture = ItemConfigTable.Ins.GetItemIcon(itemId);

        // From here on the goal is the origin.
        float outward = Math.Abs(icon.LocalPosition.X - _rightPos), top = icon.LocalPosition.Y + _upPos;
        float turn = outward / (outward + _rightPos) * Seconds, rise = Math.Min(LongestRise, _upPos / (Math.Abs(top) * Seconds));
        return Tween.Sequence()
            .Insert(0, Tween.Scale(icon, 1, 0.5f))
            .Insert(0, Tween.MoveX(icon, _rightPos, turn).Ease(Ease.Linear))
            .Insert(turn, Tween.MoveX(icon, 0, Seconds - turn).Ease(Ease.Linear))
            .Insert(0, Tween.MoveY(icon, top, rise).Ease(Ease.OutCirc))
            .Insert(rise, Tween.MoveY(icon, 0, Seconds - rise).Ease(Ease.InCirc));
    }
}
