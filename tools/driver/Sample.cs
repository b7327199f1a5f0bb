namespace Kestrune.Driver;

/// <summary>The players with whom views are looked at and features are tried. Each <see cref="SampleShare"/> adds to them.</summary>
public enum Sample
{
    /// <summary>Owns nothing, and every gate is as the tables say.</summary>
    New,

    /// <summary>A week in: everything is open, some of it owned, and something waits to be claimed or improved.</summary>
    Week,

    /// <summary>Everything at its top: the longest numbers, the fullest lists.</summary>
    Top,
}

public static class SampleExtensions
{
    /// <summary>What a share gives to either of the two players who own something.</summary>
    public static T Pick<T>(this Sample sample, T week, T top) => sample == Sample.Top ? top : week;

    /// <summary>Time since the account was made: the week's player is in his seventh day.</summary>
    public static TimeSpan Age(this Sample sample) => TimeSpan.FromDays(sample == Sample.New ? 0 : sample.Pick(week: 6, top: 90));
}
