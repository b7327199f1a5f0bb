namespace Kestrune.GamePlay;

/// <summary>One card of a layer: an event, and the one of its battles that was drawn for this offer.</summary>
public sealed record RaidEvent(HeroRaidEventConfig Row, HeroRaidBattleConfig Battle)
{
    public static RaidEvent Draw(int eventId)
    {
        LogUtil.Debug($"_eventId={eventId}");
        HeroRaidEventConfig row = HeroRaidEventConfigTable.Ins.GetConfigItemById(eventId)!;
        int battleId = row.Battle[Chance.Fight.Range(0, row.Battle.Count)];
        return new RaidEvent(row, HeroRaidBattleConfigTable.Ins.GetConfigItemById(battleId)!);
    }
}
