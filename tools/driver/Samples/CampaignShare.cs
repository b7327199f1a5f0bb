namespace Kestrune.Driver;

/// <summary>How far the player has come.</summary>
internal sealed class CampaignShare : SampleShare
{
    private const int StagesInAWeek = 120;

    /// <summary>Where he fights: far below his best, so that no defeat comes between a test or a picture and its subject.</summary>
    private const int SafeStage = 31;

    // What other features give may depend on the stage.
    protected override int Order => -1;

    protected override void Add(Player player, Sample sample)
    {
        int last = player.Tables.Get<MainStageConfigTable>().Rows.Max(wave => wave.StageId);
        var campaign = player.Get<Campaign>();
        campaign.Top = sample.Pick(week: Math.Min(Campaign.FirstStage + StagesInAWeek - 1, last), top: last);
        campaign.Stage = Campaign.FirstStage + SafeStage - 1;
    }
}
