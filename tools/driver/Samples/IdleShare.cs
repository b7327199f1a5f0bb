namespace Kestrune.Driver;

/// <summary>A night's idle reward that waits, or all that can gather.</summary>
internal sealed class IdleShare : SampleShare
{
    protected override void Add(Player player, Sample sample) =>
        player.Get<IdleReward>().Start = player.Clock.Now - (int)TimeSpan.FromMinutes(sample.Pick(week: 500, top: 2000)).TotalSeconds;
}
