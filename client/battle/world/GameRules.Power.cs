using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The power: one number for the whole party, and the tip that tells how it has changed.</summary>
public static partial class GameRules
{
    /// <summary>Seconds.</summary>
    private const double OnePurchase = 0.1;

    /// <summary>A button that repeats is held down: the change of power is told once, at its end.</summary>
    public static bool IsPressed;

    /// <summary>The power when it was pressed.</summary>
    public static BigInteger OldFight;

    /// <summary>The hold ended while its last purchase was on its way; the reply then tells the whole change.</summary>
    private static bool _awaitsLast;

    /// <summary>
    /// The power before the last change, and when that was told. One purchase may change it in steps, as when a worn treasure takes
    /// back what it granted before it grants more: each step tells the change since the first.
    /// </summary>
    private static BigInteger _told;
    private static double _toldAt = double.NegativeInfinity;

    /// <summary>Computes the power, stores it and tells a change.</summary>
    /// <param name="isPress">Compares with the power when the button was pressed.</param>
    public static BigInteger CalculateFight(bool isPress)
    {
        if (!HasInit || player?.heroEntity is not { } hero) return 0;
        BigInteger previous = isPress ? OldFight : player.Fight;
        BigInteger fight = player.Fight = Blow(hero) * Pace(hero) / One / One / One + hero.GetBigAttrValue(AttrId.Hp, true);
        if (fight == previous) return fight;

        if (!previous.IsZero && !IsPressed) TellChange(previous, fight);
        EventDispatcher.TriggerEvent(EventID.FIGHT_CHANGE);
        return fight;
    }

    /// <summary>What an average blow of the hero is worth.</summary>
    private static BigInteger Blow(HeroEntity hero)
    {
        // Bosses are what stops a player: 95 % of a blow count as dealt to them.
        const int BossWeight = 9500, PlainWeight = 500 * One;

        BigInteger attack = hero.GetBigAttrValue(AttrId.Attack, true);
        // More than always critical makes nobody stronger.
        long critRate = Math.Min(Lasting(hero, AttrId.CritRate), One);
        BigInteger plain = attack * (One - critRate) / One;
        BigInteger critical = attack * critRate * hero.GetBigAttrValue(AttrId.CritDmgPercent, true) / One / One;
        BigInteger weight = (BigInteger)Lasting(hero, AttrId.BossDmgPercent) * BossWeight + PlainWeight;
        return (plain + critical) * (weight * Lasting(hero, AttrId.BaseDmgPercent)) / One / One / One;
    }

    /// <summary>How many such blows hero, companions and skills deal in a second, per 10000³.</summary>
    private static BigInteger Pace(HeroEntity hero)
    {
        long hitsOfSwing = One + Lasting(hero, AttrId.DoubleHitRate) + Lasting(hero, AttrId.TripleHitRate);
        long own = Lasting(hero, AttrId.AtkSpeed) * hitsOfSwing * One;

        BigInteger factors = 0;
        foreach (PartnerEntity partner in Partners)
            if (partner.HasPartner) factors += partner.PartnerAtkFactor;
        BigInteger companions = factors * Lasting(hero, AttrId.PartnerAtkSpPercent) * Lasting(hero, AttrId.PartnerDmgPercent);

        long skills = Lasting(hero, AttrId.SkillDmgPercent) * (hero.skillComp?.GetEquipSkills().Count ?? 0) * One * One;
        return own + companions + skills;
    }

    /// <summary>Counted with a buff that happens to run, the power would seem to fall with the next purchase.</summary>
    private static long Lasting(HeroEntity hero, int attrId) =>
        Rate(hero, attrId) - (hero.attrComp.GetAttributeById(attrId)?.PassingBonus ?? 0);

    private static void TellChange(BigInteger previous, BigInteger fight)
    {
        if (Time.UnscaledNow - _toldAt > OnePurchase) _told = previous;
        _toldAt = Time.UnscaledNow;
        if (fight == _told) UIRoot.CloseSingleUI<FlyTipsUIView>(true);
        else ShowPowerTip(fight, fight - _told);
    }

    private static void ShowPowerTip(BigInteger fight, BigInteger change) =>
        UIRoot.ShowUI<FlyTipsUIView>(AttrUtil.Short(fight), AttrUtil.Short(BigInteger.Abs(change)), change.Sign > 0);

    // ---- An upgrade that is held down

    /// <summary>Keeps the tips back, so that <see cref="EndHold"/> can tell the whole change in one.</summary>
    public static void BeginHold() => (OldFight, IsPressed) = (player?.Fight ?? 0, true);

    public static void EndHold()
    {
        IsPressed = false;
        _awaitsLast = PlayerMgr.Ins.CurState > 0;
        if (!_awaitsLast) CalculateFight(true);
    }

    /// <summary>The server has raised an attribute, and the hero has it already.</summary>
    public static void OnAttributeBought()
    {
        bool endsHold = _awaitsLast && !IsPressed;
        _awaitsLast = false;
        CalculateAllPartnerAttr();
        CalculateFight(endsHold);
    }
}
