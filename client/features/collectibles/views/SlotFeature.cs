namespace Kestrune.Client;

/// <summary>What tells companions from skills in the views that they share.</summary>
/// <param name="NothingToTakeOff">The refusal of a slot that has become empty.</param>
public sealed record SlotFeature(
    ISlotMgr Mgr, Refusals Refusals, string NothingToTakeOff, Action<int> ShowDetail, Action<int> ShowChooser)
{
    public static SlotFeature Companions => new(CompanionMgr.Ins, Refusals.Companions, "该位置尚未上阵任何伙伴",
        id => UIRoot.ShowUI<CompanionDetailUIView>(id), id => UIRoot.ShowUI<CompanionPutonUIView>(id));

    public static SlotFeature Skills => new(SkillMgr.Ins, Refusals.Skills, "该位置尚未装备任何技能",
        id => UIRoot.ShowUI<SkillDetailUIView>(id), id => UIRoot.ShowUI<SkillPutonUIView>(id));

    /// <summary>Into the first open slot that is empty; if there is none, the player chooses one.</summary>
    public void PutOn(int itemId)
    {
        int free = Enumerable.Range(0, Mgr.Kind.Slots).FirstOrDefault(index => !Mgr.IsSlotLock(index) && Mgr.GetDress(index) == 0, -1);
        if (free >= 0)
        {
            PutOn(itemId, free);
            return;
        }
        ShowChooser(itemId);
        SoundMgr.Ins.PlayByAudioId(SoundId.Click);
    }

    /// <summary>What is not owned gets only the server's tip, which would not end the wait.</summary>
    public void PutOn(int itemId, int index) => Asking.Send(() => Mgr.PutOn(itemId, index), waits: Mgr.GetHolding(itemId).IsOwned);
}
