namespace Kestrune.Driver;

/// <summary>After a week the free track with two levels waiting; at the top the bought one, all taken but the last and a box.</summary>
internal sealed class PassShare : SampleShare
{
    private const int LoginTask = 1, FirstTheme = 1;

    protected override void Add(Player player, Sample sample)
    {
        var pass = player.Get<BattlePass>();
        pass.EndDay -= sample.Pick(week: 6, top: 25);
        pass.Exp = sample.Pick(week: 780, top: 4130);
        pass.IsBought = sample == Sample.Top;
        pass.Boxes = sample.Pick(week: 0, top: 11);
        pass.Taken =
        [
            .. from row in player.Tables.Get<BattlePassRewardsConfigTable>().Rows
               where row.ActivityType == FirstTheme && row.Level <= sample.Pick(week: 6, top: 29)
               where pass.IsBought || row.BattlePassType == BattlePassRewardsConfigTable.FreeTrack
               select row.TypeId,
        ];
        player.Get<QuestLog>().Of(QuestSource.Pass)[LoginTask] = new QuestEntry { State = QuestState.Taken, Progress = 1 };
    }
}
