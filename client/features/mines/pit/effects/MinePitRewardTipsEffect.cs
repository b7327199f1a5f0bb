/*
 * Fills in one rising number and returns the 1.5-second tween at whose end the pool takes the copy
 * back.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>An item's icon and how many were found, with the bonus beside it. It rises and fades.</summary>
public sealed class MinePitRewardTipsEffect : UIParts
{
    private const float Seconds = 1.5f, ClearSeconds = 0.5f, Rise = 60;

    public CanvasGroup _flyGo = null!;
    public IconImage _icon = null!;
    public Text _numText = null!, _addNumText = null!;

    public Tween Play(Vector3 at, int itemId, BigInteger amount, BigInteger added)
    {
        Transform.Position = at;
        // A used copy comes back raised by 60 and almost clear, so place and alpha are reset.
        _flyGo.Transform.LocalPosition = Vector3.Zero;
        _flyGo.Alpha = 1;
        _icon.Picture = ItemConfigTable.Ins.GetItemIcon(itemId);
        _numText.Content = $"+{amount}";
        _addNumText.Content = $"+{added}";
        _addNumText.GameObject.SetActive(added > 0);
        // The number stays fully visible for 0.5 seconds, then fades during the last second of the
        // rise.
        return Tween.Sequence()
            .Insert(0, Tween.MoveY(_flyGo.Transform, Rise, Seconds).Ease(Ease.Linear))
            .Insert(ClearSeconds, Tween.Alpha(_flyGo, 0.1f, Seconds - ClearSeconds));
    }
}
