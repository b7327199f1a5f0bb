namespace Kestrune.Client;

/// <summary>The nine places of a raid's team, in the order in which they fight. The first empty one is marked.</summary>
public sealed class JijieHeroEquip : UIParts
{
    public JijieHeroEquipItem heroSlot = null!;

    public void ShowHeroBattleList(List<int> team) => heroSlot.ShowRows(Enumerable.Range(0, Raid.MostHeroes), (slot, place) =>
        slot.ShowHeroInfo(team.ElementAtOrDefault(place), isLeader: place == 0, isSelect: place == team.Count));
}
