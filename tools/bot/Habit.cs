namespace Kestrune.Bot;

/// <summary>
/// What the bot does about one feature: claim, draw, wear. Each is a file in Habits/ and is found by itself. A habit asks the
/// managers as a view would, and only for what an honest player may have: the server must never refuse the bot. What an
/// advert pays for goes through <see cref="CampaignBot.Adverts"/>.
/// </summary>
public abstract class Habit
{
    public string Name => GetType().Name.Replace(nameof(Habit), "").ToLowerInvariant();

    /// <summary>The module that must be open; none for what is there from the start.</summary>
    public virtual int? Module => null;

    /// <summary>Lower ones have their turn first: claim before drawing, wear before buying.</summary>
    public virtual int Order => 0;

    /// <summary>Seconds until a habit that had nothing to do looks again.</summary>
    public virtual double Rest => 2;

    /// <summary>Does one thing, as one tap would, or says that there is none. The answer comes before the next turn.</summary>
    public abstract bool Act(CampaignBot bot);

    /// <summary>What he does last, before he closes the game.</summary>
    public virtual void BeforeLeaving(CampaignBot bot) { }

    /// <summary>A line for the summary at the end.</summary>
    public virtual string? Report() => null;

    /// <summary>What the feature owes a free player by the end of his first month.</summary>
    public virtual Promise? AfterMonth() => null;
}
