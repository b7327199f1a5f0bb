using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Closes the sign-in, which has claimed its day by opening.</summary>
internal sealed class SignInHabit : Habit
{
    public override int? Module => ModuleId.SignIn;

    public override int Order => -200;

    public override bool Act(CampaignBot bot)
    {
        if (UIRoot.GetSingleUI<WeekSignUIView>() is not { HasLoad: true } window) return false;
        window.CloseWindow();
        return true;
    }
}
