using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>What a raid's events have added to the hero. As bonuses they outlast a relay, and can be taken back exactly.</summary>
public sealed class RaidBonuses(HeroEntity hero)
{
    private readonly Dictionary<int, BigInteger> strongAttrTemp = [];

    /// <summary>Attack and health grow by a share of what they are without bonuses.</summary>
    public void AddBattleAttr(int key, int value)
    {
        int id = key switch { AttrId.AtkPercent => AttrId.Attack, AttrId.HpPercent => AttrId.Hp, _ => key };
        BigInteger amount = id == key ? value : hero.GetBigAttrValue(id, false).Times(value);
        strongAttrTemp[id] = strongAttrTemp.GetValueOrDefault(id) + amount;
        Change(id, amount);
    }

    public void RemoveAllBattleAttr()
    {
        foreach ((int id, BigInteger amount) in strongAttrTemp) Change(id, -amount);
        strongAttrTemp.Clear();
    }

    private void Change(int id, BigInteger amount)
    {
        AttributeBase? attribute = hero.attrComp.GetAttributeById(id);
        if (AttrId.IsBig(id)) attribute?.AddBigBonusValue(amount);
        else attribute?.AddBonusValue((long)amount);
    }
}
