using Kestrune.Client;
using Kestrune.Driver;
using Kestrune.GamePlay;

namespace Kestrune.Bot;

/// <summary>Closes what has popped up over the campaign: rewards, new heroes, finished researches.</summary>
internal sealed class TidyHabit : Habit
{
    // Whoever has to read a window has done so by then.
    public override int Order => 50;

    public override bool Act(CampaignBot bot)
    {
        if (GameRules.GameMode is not MainGameMode) return false;
        foreach (Type kind in Views.All)
            if (UIRoot.GetSingleUI(kind.Name) is { HasLoad: true } view && view.transform?.Parent == UIRoot.Instance.PopUp)
                view.Close(true);
        return false;
    }
}
