/*
 * Turns one yielded item into a rising number and a flight to its counter. ShowReward chooses
 * between the scattering ore and the flying icon, each effect comes from a pool created at its
 * first use, and Catch makes the goal swell when something lands.
 */
using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Shows what a cell has yielded: a number rises from it, and the thing flies to where it is counted.</summary>
public sealed class MinePitRewardEffectPool : UIParts
{
    private const int MostIcons = 3;
    private const float IconGap = 0.1f;

    public Transform _leftBottom = null!, _pickaxeTr = null!, _drillTr = null!, _bombTr = null!, _mineEndTr = null!;
    public MinePitRewardTipsEffect _flyRewardTipsTemp = null!;
    public MinePitMineFlyEffect _mineFlyTemp = null!;
    public MinePitFlyIconEffect _iconFlyTemp = null!;

    private MinePitEffectPool<MinePitRewardTipsEffect>? _flyTipsPool;
    private MinePitEffectPool<MinePitMineFlyEffect>? _mineFlyPool;
    private MinePitEffectPool<MinePitFlyIconEffect>? _iconFlyPool;

    public void ShowReward(Transform cell, ShowItem item)
    {
        Vector3 from = cell.Position;
        int itemId = item.ItemConfigId;
        BigInteger amount = AttrUtil.GetShowItemCount(item);
        if (itemId == ItemId.Ore)
        {
            // The amount already holds the bonus, so it is split for display. With 11 ore and a
            // factor of 11000, plain is 10 and the bonus 1.
            BigInteger plain = WithoutBonus(amount, GameRules.GetPlayerAttr(AttrId.OreAddPercent, withBonus: true));
            PlayMineFly(from);
            PlayRewardTips(from, itemId, plain, amount - plain);
            return;
        }
        PlayRewardTips(from, itemId, amount, 0);
        PlayIconFly(from, itemId);
        // The first icon is already on its way, so an amount of 3 sends two more, after 0.1 and
        // 0.2 seconds. From 4 upwards a single icon stands for them all, which also keeps the cast
        // to int small.
        if (amount <= MostIcons) StartRoutine(DelayShowIconFly(cell, itemId, (int)amount - 1));
    }

    /// <summary>Rounds up, since the server has rounded down: 4 ore and a tenth more are still 4, without a bonus.</summary>
    /// <param name="factor">Per 10000.</param>
    public static BigInteger WithoutBonus(BigInteger ore, BigInteger factor) =>
        factor > 0 ? (ore * PerTenThousand.One + factor - 1) / factor : ore;

    /// <summary>The window may sink meanwhile, so each icon starts where the cell is by then.</summary>
    private IEnumerator<Wait> DelayShowIconFly(Transform cell, int itemId, int times)
    {
        for (; times > 0; times--)
        {
            yield return Wait.Seconds(IconGap);
            PlayIconFly(cell.Position, itemId);
        }
    }

    private void PlayRewardTips(Vector3 at, int itemId, BigInteger amount, BigInteger added) =>
        (_flyTipsPool ??= new(_flyRewardTipsTemp)).Play(tip => tip.Play(at, itemId, amount, added));

    private void PlayMineFly(Vector3 from)
    {
        Transform end = GetEndTr(ItemId.Ore);
        (_mineFlyPool ??= new(_mineFlyTemp)).Play(ore => ore.Play(from, end.Position).OnComplete(() => Catch(end)));
    }

    private void PlayIconFly(Vector3 from, int itemId)
    {
        Transform end = GetEndTr(itemId);
        (_iconFlyPool ??= new(_iconFlyTemp)).Play(icon => icon.Play(from, end.Position, itemId).OnComplete(() => Catch(end)));
    }

    private Transform GetEndTr(int itemId) => itemId switch
    {
        ItemId.Pickaxe => _pickaxeTr,
        ItemId.Bomb => _bombTr,
        ItemId.Drill => _drillTr,
        ItemId.Ore => _mineEndTr,
        _ => _leftBottom,
    };

    private static void Catch(Transform end)
    {
        // Icons can land within a tenth of a second of each other, while the last swelling still
        // shrinks. Ending that tween and setting a fixed scale keeps the two from pulling against
        // each other or adding up.
        Tween.KillAll(end);
        end.LocalScale = new Vector3(1.2f, 1.2f, 1);
        Tween.Scale(end, 1, 0.2f);
    }
}
