/*
 * Holds the progress in the two talent trees, plus the skills that nodes of the common tree lend.
 * Requests go out without touching the trees; the replies change a TalentProgress and then raise
 * events. Both trees share TakeLevel and TakeReset, and the common one adds the bookkeeping of
 * NodeSkillId around them. That map is derived from the levels in Common, so it must be updated
 * after the tree and not before.
 */
using Google.Protobuf;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The two talent trees.</summary>
public sealed class TalentMgr : BaseMgr<TalentMgr>
{
    /// <summary>
    /// Set when a level is asked for and cleared in TakeLevel when the reply comes, also on a
    /// refusal.
    /// </summary>
    private readonly BusyFlag _busy = new();

    /// <summary>By node of the common tree: the skill that it lends the hero.</summary>
    private readonly Dictionary<int, PackedSkill> NodeSkillId = [];

    public TalentProgress Common { get; } = new(isCommon: true);
    public TalentProgress Promot { get; } = new(isCommon: false);

    public List<int> CurrentCommonNodeIds => Common.Frontier;
    public List<int> CurrentPromotNodeIds => Promot.Frontier;
    public DictionaryEx<int, long> CommonAttrs => Common.Attrs;
    public DictionaryEx<int, long> PromotAttrs => Promot.Attrs;

    /// <summary>1 while a level is asked for.</summary>
    public int CurState => _busy.State;

    public override void AddEvent()
    {
        Handle(Game.TalentCommonInfo, AckCommonList);
        Handle(Game.TalentPromotionInfo, AckPromotList);
        Handle(Game.TalentResetCommonNode, AckCommonReset);
        Handle(Game.TalentResetPromotionNode, AckPromotReset);
        Handle(Game.TalentCommonLevelUp, AckCommonLevelUp);
        Handle(Game.TalentPromotionLevelUp, AckPromotLevelUp);
        Listen(EventID.ITEM_CHANGE, (int itemId, long _, long _) =>
        {
            // Other items cannot change what a level costs or whether it can be paid, so they
            // raise no event.
            if (itemId == Common.Kind.Currency || itemId == Promot.Kind.Currency)
                EventDispatcher.TriggerEvent(EventID.TALENT_REDDOT);
        });
    }

    public override void ResetData()
    {
        Common.Clear();
        Promot.Clear();
        // Filled from the common tree, so it has to go with it, or GetEquipSkills would still list
        // skills of the former state.
        NodeSkillId.Clear();
    }

    // ---- Questions

    /// <summary>The skills of learned talents.</summary>
    public List<SkillItem> GetEquipSkills() => PackedSkill.ToItems(NodeSkillId.Values);

    public bool HasTalentReddot() => HasCommonReddot() || HasPromotReddot();

    // Points come before their tree opens, and a dot on a locked tab could not be cleared.
    public bool HasCommonReddot() => Common.HasReddot() && ModuleLockMgr.Ins.IsOpen(ModuleId.Talents);
    public bool HasPromotReddot() => Promot.HasReddot() && ModuleLockMgr.Ins.IsOpen(ModuleId.Promotion);

    // ---- Requests

    public void ReqCommonLevelUp(int node) =>
        ReqLevelUp(CurrentCommonNodeIds, node, Game.TalentCommonLevelUp, new C2SCommonTalentUp { TalentNodeId = node });

    public void ReqPromotLevelUp(int node) =>
        ReqLevelUp(CurrentPromotNodeIds, node, Game.TalentPromotionLevelUp, new C2SPromotTalentUp { TalentNodeId = node });

    /// <summary>
    /// Unlike a level request, this neither checks the node nor sets the busy state.
    /// </summary>
    public void ReqCommonReset(int node) =>
        NetUtil.Send(Game.TalentResetCommonNode, new C2SResetCommonTalents { TalentNodeId = node });

    public void ReqPromotReset(int node) =>
        NetUtil.Send(Game.TalentResetPromotionNode, new C2SResetPromotTalents { TalentNodeId = node });

    private void ReqLevelUp(List<int> frontier, int node, Game code, IMessage request)
    {
        // A node off the frontier cannot take a level. Returning before the flag is set matters,
        // as no reply would come to clear it.
        if (!frontier.Contains(node)) return;
        _busy.State = 1;
        NetUtil.Send(code, request);
    }

    // ---- Replies

    private void AckCommonList(ByteBuf buffer)
    {
        var list = NetUtil.Deserialize<S2CCommonTalentInfoSet>(buffer);
        Common.Merge(list.TalentInfo, list.Attrs);
        // Runs after the merge, because a node's skill is looked up by its new level. It fills the
        // map without announcing single skills.
        foreach (int node in Common.Nodes) NoteSkill(node);
    }

    private void AckPromotList(ByteBuf buffer)
    {
        var list = NetUtil.Deserialize<S2CPromotTalentInfoSet>(buffer);
        Promot.Merge(list.TalentInfo, list.Attrs);
    }

    private void AckCommonLevelUp(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CCommonTalentUp>(buffer);
        // The tree takes the level first, since NoteSkill reads it. The old skill is still in the
        // map at this point and is fetched before NoteSkill overwrites it.
        TakeLevel(Common, reply.TalentNodeId, reply.Level, reply.AddAttrs);
        PackedSkill before = NodeSkillId.GetValueOrDefault(reply.TalentNodeId);
        before.AnnounceChangeTo(NoteSkill(reply.TalentNodeId));
    }

    private void AckPromotLevelUp(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CPromotTalentUp>(buffer);
        TakeLevel(Promot, reply.TalentNodeId, reply.Level, reply.AddAttrs);
    }

    private void AckCommonReset(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CResetCommonTalents>(buffer);
        TakeReset(Common, reply.TalentInfo, reply.Attrs, [.. reply.ShowItems]);
        // An empty list is a refusal, and the lent skills then stay. Otherwise TakeReset has
        // already replaced the levels that the skills are compared with.
        if (reply.TalentInfo.Count > 0) WithdrawLostSkills();
    }

    private void AckPromotReset(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CResetPromotTalents>(buffer);
        TakeReset(Promot, reply.TalentInfo, reply.Attrs, [.. reply.ShowItems]);
    }

    /// <param name="node">0 when the server refused.</param>
    private void TakeLevel(TalentProgress tree, int node, int level, AttrSet? totals)
    {
        // Cleared before the event, so a listener that reads CurState finds the tree free again.
        _busy.State = 0;
        if (node != 0) tree.Raise(node, level, totals);

        // Raised on a refusal too, then with node 0, so that whoever waits for the answer gets
        // one. Attributes are announced only if a level was taken.
        EventDispatcher.TriggerEvent(EventID.TALENT_LEVELUP, node);
        if (node != 0) AnnounceAttributes(tree);
    }

    /// <param name="nodes">None when the server refused.</param>
    private static void TakeReset(TalentProgress tree, IList<TalentInfo> nodes, AttrSet? attributes, List<ShowItem> refund)
    {
        if (nodes.Count == 0)
        {
            // The levels are untouched, but those who wait for the reply still hear of it.
            EventDispatcher.TriggerEvent(EventID.TALENT_RESET);
            return;
        }
        // Merge keeps nodes that the list leaves out, so without this a node that was reset and
        // not named would keep its level.
        tree.Clear();
        tree.Merge(nodes, attributes);

        RewardMgr.Ins.ShowReceived(refund, "重置获得");
        EventDispatcher.TriggerEvent(EventID.TALENT_RESET);
        AnnounceAttributes(tree);
    }

    /// <summary>Answers the skill that the node lends from now on. A level without one leaves that of the level before.</summary>
    private PackedSkill NoteSkill(int node)
    {
        // If level 1 lends a skill and level 2 names none, the entry of level 1 stays and is
        // answered. A node that never had one answers the default.
        if (Common.SkillOf(node) is { Packed: > 0 } skill) NodeSkillId[node] = skill;
        return NodeSkillId.GetValueOrDefault(node);
    }

    private void WithdrawLostSkills()
    {
        // ToList finishes the comparison before the loop starts to remove entries from the same
        // map.
        foreach ((int node, PackedSkill skill) in NodeSkillId.Where(lent => lent.Value != Common.SkillOf(lent.Key)).ToList())
        {
            // Removed before the announcement, so GetEquipSkills no longer lists the skill when
            // listeners ask.
            NodeSkillId.Remove(node);
            skill.AnnounceChangeTo(default);
        }
    }

    private static void AnnounceAttributes(TalentProgress tree)
    {
        EventDispatcher.TriggerEvent(tree.IsCommon ? EventID.TALENT_COMMON_ATTR_CHANGE : EventID.TALENT_PROMOT_ATTR_CHANGE);
        // The points changed before the frontier did, and with it what the next level costs.
        EventDispatcher.TriggerEvent(EventID.TALENT_REDDOT);
    }
}
