using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Which groups of the tutorial a player has been through. When one is due, the client knows best.</summary>
internal sealed class GuideRules : Feature
{
    public GuideRules(Rulebook rules) : base(rules)
    {
        AtLogin(ExcuseVeteran);
        Lists(Game.GuideInfoList, player => List(player.Get<Guide>()));
        On<C2SGuideStart>(Game.GuideInfoStart, Start);
        On<C2SGuideFinish>(Game.GuideInfoFinish, Finish);
        OnGm("finishGuide", (player, parameter) =>
        {
            player.Get<Guide>().Finished.UnionWith(MathUtil.ParseToIntArray(parameter("id") ?? "", ','));
            player.Resend(Game.GuideInfoList);
        });
    }

    /// <summary>The client may ask twice, and any answer starts the group: one that is over gets none, and no tip either.</summary>
    private S2CGuideStart? Start(Player player, C2SGuideStart request)
    {
        var guide = player.Get<Guide>();
        if (!IsGroup(request.DoingId) || guide.Finished.Contains(request.DoingId)) return null;
        guide.Running = request.DoingId;
        return new S2CGuideStart { DoingId = guide.Running };
    }

    /// <summary>Always answered: the client holds its battle until then.</summary>
    private S2CGuideFinish Finish(Player player, C2SGuideFinish request)
    {
        var guide = player.Get<Guide>();
        if (IsGroup(request.FinishId)) guide.Finished.Add(request.FinishId);
        if (guide.Running == request.FinishId) guide.Running = 0;
        return new S2CGuideFinish { DoingId = guide.Running, FinishIds = { guide.Finished } };
    }

    /// <summary>Who has cleared a stage without any group began before the tutorial. He is shown only what opens later.</summary>
    private void ExcuseVeteran(Player player)
    {
        var guide = player.Get<Guide>();
        if (guide.Running != 0 || guide.Finished.Count > 0 || player.Progress(Goal.StageCleared, Campaign.FirstStage) == 0) return;
        foreach (GuideUnlock unlock in Tables.Get<GuideUnlockConfigTable>().Rows.Select(row => row.Parse()))
            if (IsBehind(player, unlock)) guide.Finished.Add(unlock.GuideId);
    }

    private static bool IsBehind(Player player, GuideUnlock unlock) => unlock.Condition switch
    {
        GuideCondition.ModuleOpen => player.IsOpen(unlock.CompleteValue),
        GuideCondition.GroupFinished => player.Get<Guide>().Finished.Contains(unlock.CompleteValue),
        GuideCondition.HeroLevel => player.Progress(Goal.HighestHeroLevel) >= unlock.CompleteValue,
        _ => unlock.GuideId is GuideUnlockConfigTable.StartGuideId or GuideUnlockConfigTable.DefeatGuideId,
    };

    private bool IsGroup(int id) => Tables.Get<GuideConfigTable>().GetGuideIdByGroup(id) != 0;

    private static S2CGuideList List(Guide guide) => new() { DoingId = guide.Running, FinishIds = { guide.Finished } };
}
