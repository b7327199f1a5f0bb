namespace Kestrune.Driver;

/// <summary>How far the player has come. His stage goes round while its boss waits, so no test meets one by surprise.</summary>
internal sealed class CampaignShare : SampleShare
{
    private const int StagesInAWeek = 124;

    // What other features give may depend on the stage.
    protected override int Order => -1;

    protected override void Add(Player player, Sample sample)
    {
        int last = player.Tables.Get<MainStageConfigTable>().Rows.Max(wave => wave.StageId);
        var campaign = player.Get<Campaign>();
        campaign.Top = sample.Pick(week: Math.Min(Campaign.FirstStage + StagesInAWeek - 1, last), top: last);
        campaign.Stage = Math.Min(campaign.Top + 1, last);
        campaign.InCycle = true;
    }
}
