using Kestrune.Client;
using Kestrune.Data;
using Kestrune.GamePlay;

namespace Kestrune.Bot;

/// <summary>Taps where the guide points, like anybody else.</summary>
internal sealed class GuideHabit : Habit
{
    // While a group runs nothing else can be tapped.
    public override int Order => int.MinValue;
    public override double Rest => 0;

    public override bool Act(CampaignBot bot)
    {
        if (GuideMgr.Ins.IsGuiding) bot.Game.FollowGuide();
        else if (!GuideMgr.Ins.IsWaiting || GameRules.GameMode is not MainGameMode) return false;
        // A group does not begin under the card of a hero's new level.
        else if (UIRoot.GetSingleUI<HeroEffectUIView>() is { HasLoad: true } card) card.Close(true);
        // What a quest has paid for the coming group is kept for it; only a dungeon's result is taken meanwhile.
        return true;
    }

    public override string Report() => $"{GuideMgr.Ins.CompleteGuide.Count} groups";

    public override Promise AfterMonth() => new("every group of the tutorial is followed to its end", GuideConfigTable.Ins.Rows
        .Where(step => !GuideMgr.Ins.IsCompleteGuide(step.GuideGroup)).Select(step => $"group {step.GuideGroup}"));
}
