namespace Kestrune.Client;

/// <summary>
/// Between the groups of the tutorial: the button that brings a beginner's main quest on. Nothing forces him to tap it.
/// </summary>
public static class WeakGuide
{
    public const int MaxGuideQuestId = 50;

    public static bool NeedWeakGuide() => GuideMgr.CurMainQuestId is > 0 and < MaxGuideQuestId;

    /// <summary>None while the main screen is covered, or the quest is not done by one button.</summary>
    public static RectTransform? GetWeakGuideTransform()
    {
        if (!NeedWeakGuide() || UIRoot.GetSingleUI<MainUIView>() is not { HasLoad: true } main || OverlapsMain()) return null;
        return QuestMgr.Ins.GetMainQuestState() switch
        {
            QuestState.Claimable => UIRoot.GetSingleUI<MainQuestUIView>() is { HasLoad: true } bar ? bar.GetClickRewardBtn() : null,
            QuestState.Running => CardOfQuest(main.PlayerAttrsView)?.costRoot.Rect,
            _ => null,
        };
    }

    private static AttrItem? CardOfQuest(PlayerAttrsView cards)
    {
        MainQuestConfig? quest = MainQuestConfigTable.Ins.Find(GuideMgr.CurMainQuestId);
        return (int.TryParse(quest?.CompleteId, out int goal) ? (Goal)goal : default) switch
        {
            Goal.AttackLevel => cards.attackItem,
            Goal.AttackSpeedLevel => cards.atkSpeedItem,
            Goal.HealthLevel => cards.hpItem,
            Goal.RegenerationLevel => cards.restoreHpItem,
            Goal.CriticalRateLevel => cards.critRateItem,
            _ => null,
        };
    }

    public static bool OverlapsMain() =>
        UIRoot.GetSingleUI<MainUIView>() is not { HasLoad: true } main || main.IsOverlaps() || GameRules.GameMode is not MainGameMode
            || HasView(UIRoot.Instance.Default) || HasView(UIRoot.Instance.PopUp);

    private static bool HasView(Transform layer)
    {
        for (int i = 0; i < layer.ChildCount; i++)
            if (layer.GetChild(i).GameObject.ActiveSelf) return true;
        return false;
    }
}
