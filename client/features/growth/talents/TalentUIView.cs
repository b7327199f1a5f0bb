/*
 * Shows one of the two talent trees at a time, with the text, price and buttons of its selected
 * node. ShowTree stores the progress in _shown and Select stores the node in currentSelectId; the
 * drawing methods and click handlers read these two, so ShowTree has to run first. Clicks are
 * checked here and then passed to Asking, which gets either a refusal or a request to TalentMgr.
 * The handlers that send a request do not redraw; the texts and buttons follow when TALENT_REDDOT
 * arrives and selects the same node again.
 */
namespace Kestrune.Client;

public sealed class TalentUIBingding : BaseUIBinding
{
    public FlagButton HelpBtn = null!;
    public Toggle CommonBtn = null!, PromotBtn = null!;
    public GameObject CommonDot = null!, PromotDot = null!, PromotLock = null!, NoGrowth = null!;
    public CurrencyCounter CoinBtn = null!;
    public TalentTreeView Tree = null!;
    public TalentNode SelectItem = null!;
    public Text NodeName = null!, Origin = null!, Next = null!, OriginMid = null!, Remark = null!, NoGrowthTxt = null!;
    public AnimatedButton ResetBtn = null!, LevelUpBtn = null!;
}

/// <summary>The character menu's talent page: one of the two trees, and below it the chosen node.</summary>
public sealed class TalentUIView : BaseUI<TalentUIBingding>
{
    /// <summary>
    /// Null until Open calls ShowTree. After that, currentSelectId is a node id within this tree,
    /// so the two must change together.
    /// </summary>
    private TalentProgress _shown = null!;
    private int currentSelectId;

    protected override string _resKey => "UIAssets/Talent/TalentUIView";

    private static TalentMgr Mgr => TalentMgr.Ins;
    private TalentTree Tree => _shown.Tree;

    protected override void Open(object[] args)
    {
        _uib.CommonBtn.SetSilently(true);
        InitMarks();
        ShowTree(Mgr.Common);
    }

    protected override void AddEvent()
    {
        Listen(_uib.HelpBtn.onClick, (_, _) => onClickHelp());
        Listen(_uib.CommonBtn.onValueChanged, onClickCommon);
        Listen(_uib.PromotBtn.onValueChanged, onClickPromot);
        Listen(_uib.Tree.onClickNode, Select);
        Listen(_uib.LevelUpBtn.onClick, _ => onClickLevelup(isHeld: false));
        Listen(_uib.LevelUpBtn.onLongPress, (_, _) => onLongPressLevelup());
        Listen(_uib.ResetBtn.onClick, _ => onClickReset());
        Listen<int>(EventID.TALENT_LEVELUP, onLevelUp);
        Listen(EventID.TALENT_RESET, Asking.Answered);
        Listen<int>(EventID.MODULE_UNLOCK, _ => InitMarks());

        // Follows every level and reset, and points that come in from elsewhere.
        Listen(EventID.TALENT_REDDOT, () =>
        {
            InitMarks();
            Select(currentSelectId);
        });
    }

    // ---- Showing

    private void InitMarks()
    {
        // onClickPromot reads the active state of PromotLock back to decide whether the tree may
        // be opened, so this line sets more than a picture and must run again when a module
        // unlocks.
        _uib.PromotLock.SetActive(!ModuleLockMgr.Ins.IsOpen(ModuleId.Promotion));
        _uib.CommonDot.SetActive(Mgr.HasCommonReddot());
        _uib.PromotDot.SetActive(Mgr.HasPromotReddot());
    }

    private void ShowTree(TalentProgress progress)
    {
        _shown = progress;
        // Takes the first frontier node, or the first leaf when the frontier is empty. First
        // throws if both are empty, so a tree needs at least one leaf.
        int node = progress.Frontier.Concat(progress.Tree.LeafNodeIds).First();
        _uib.CoinBtn.Item = progress.Kind.Currency;
        _uib.Tree.Plant(progress, node);
        Select(node);
    }

    private void Select(int node)
    {
        // Must be set before InitInfo and InitBtn, which take the node from the field and not from
        // a parameter.
        currentSelectId = node;
        bool canGrow = _shown.GetNodeState(node) is TalentState.Open or TalentState.Learning;
        _uib.Tree.InitTree(_shown, node);
        InitInfo(canGrow);
        InitBtn(canGrow);
    }

    private void InitInfo(bool canGrow)
    {
        int level = _shown.GetNodeLevel(currentSelectId);
        // Read at level 1 whatever the node's level, so that a node not learnt yet still has a
        // name. A packed value of 0 or less means that the node raises an attribute instead of
        // giving a skill.
        var skill = new PackedSkill(Tree.GetNodeSkill(currentSelectId, 1));
        _uib.SelectItem.Show(_shown, currentSelectId);
        _uib.NodeName.Content = skill.Packed > 0 ? $"被动技能：{skill.Name}"
            : AttrUtil.AttrName(Tree.GetNodeAttrId(currentSelectId, 1));
        _uib.Origin.GameObject.SetActive(canGrow);
        _uib.Next.GameObject.SetActive(canGrow);
        _uib.OriginMid.GameObject.SetActive(!canGrow);
        _uib.Remark.GameObject.SetActive(!canGrow);
        if (canGrow)
        {
            // A skill that is not learnt yet already shows what its first level does: that is not the present.
            bool isPresent = level > 0 || skill.Packed <= 0;
            // An attribute node at level 2 shows level 2 as current and level 3 as next. A skill
            // node at level 0 shows its first level without the word for "current", and an
            // attribute node at level 0 keeps the word.
            _uib.Origin.Content = isPresent ? $"当前 {getTalentDesc(level)}" : getTalentDesc(level);
            _uib.Next.Content = $"下一级 {getTalentDesc(level + 1)}";
            return;
        }
        // A node that cannot grow is either locked or mastered. At level 0 it previews level 1;
        // above that it shows the level it has.
        _uib.OriginMid.Content = getTalentDesc(Math.Max(level, 1));
        _uib.Remark.Content = level > 0 ? "已经满级" : "<color='#c42424'>升满前置天赋后解锁</color>";
    }

    /// <summary>
    /// Level 0 borrows row 1 for the skill, its parameters and the attribute id, but the attribute
    /// value is asked for with the unclamped level. So level 0 gives row 1 with the value of level
    /// 0, and level 3 uses 3 throughout.
    /// </summary>
    private string getTalentDesc(int level)
    {
        (int node, int row) = (currentSelectId, Math.Max(level, 1));
        var skill = new PackedSkill(Tree.GetNodeSkill(node, row));
        if (skill.Packed <= 0) return BonusText.Line(Tree.GetNodeAttrId(node, row), Tree.GetNodeAttrValue(node, level));
        return skill.Describe(Tree.GetNodeSkillParam0(node, row), Tree.GetNodeSkillParam1(node, row));
    }

    private void InitBtn(bool canGrow)
    {
        _uib.ResetBtn.ShowPrice(ItemId.Diamond, _shown.Kind.ResetDiamonds);
        // A reset node of 0 means that there is nothing to reset; onClickReset tests for the same
        // 0.
        _uib.ResetBtn.ShowUsable(_shown.GetResetNode() != 0);
        _uib.NoGrowth.SetActive(!canGrow);
        _uib.NoGrowthTxt.Content = _shown.GetNodeLevel(currentSelectId) > 0 ? "已满级" : "未解锁";
        _uib.LevelUpBtn.GameObject.SetActive(canGrow);
        _uib.LevelUpBtn.ShowPrice(_shown.Kind.Currency, _shown.GetCost(currentSelectId));
        // The inner assignment makes the button's interactable state and its look follow the same
        // CanPay result.
        _uib.LevelUpBtn.ShowUsable(_uib.LevelUpBtn.interactable = _shown.CanPay(currentSelectId));
    }

    // ---- Acts

    private static void onClickHelp() => UIRoot.ShowUI<TalentIntroUIView>("天赋帮助", GameConfig.Module_TalentId);

    private void onClickCommon(bool isOn)
    {
        // Toggles also report being switched off, and the tree may already be on screen; both
        // cases are ignored, so the selected node is kept.
        if (isOn && !_shown.IsCommon) ShowTree(Mgr.Common);
    }

    private void onClickPromot(bool isOn)
    {
        if (!isOn || !_shown.IsCommon) return;
        // A null objection lets the tree open. On a refusal the toggle has already moved, so the
        // common one is set back to match the tree still shown.
        if (Asking.Allows(_uib.PromotLock.ActiveSelf ? ModuleLockMgr.Ins.TipOf(ModuleId.Promotion) : null)) ShowTree(Mgr.Promot);
        else _uib.CommonBtn.SetSilently(true);
    }

    private void onClickLevelup(bool isHeld)
    {
        TalentState state = _shown.GetNodeState(currentSelectId);
        // The request is fixed here by the tree on screen, while currentSelectId is a field that
        // the lambda reads when it runs. A held press is sent without waiting.
        Action<int> request = _shown.IsCommon ? Mgr.ReqCommonLevelUp : Mgr.ReqPromotLevelUp;
        if (!_shown.CanPay(currentSelectId)) Asking.Refuse("货币不足");
        else if (state == TalentState.Mastered) Asking.Refuse("已经满级");
        else if (state == TalentState.Locked) Asking.Refuse("未解锁");
        else Asking.Send(() => request(currentSelectId), waits: !isHeld);
    }

    /// <summary>One request at a time.</summary>
    private void onLongPressLevelup()
    {
        // Long presses that arrive while CurState is not 0 are dropped, not queued.
        if (Mgr.CurState == 0) onClickLevelup(isHeld: true);
    }

    private void onLevelUp(int node)
    {
        // Comes before the test for 0, so that Asking hears of every answer; node 0 only skips the
        // sound and the celebration.
        Asking.Answered();
        if (node == 0) return;
        SoundMgr.Ins.PlayByAudioId(SoundId.LevelUp);
        _uib.Tree.Celebrate(node);
    }

    private void onClickReset()
    {
        // Target and request are kept in locals, so a yes to the question resets the node found at
        // the click, even if the view has changed meanwhile. Nothing is sent before that yes.
        int target = _shown.GetResetNode();
        Action<int> request = _shown.IsCommon ? Mgr.ReqCommonReset : Mgr.ReqPromotReset;
        if (!PlayerMgr.Ins.EnoughDiamond(_shown.Kind.ResetDiamonds)) Asking.Refuse("钻石不足");
        else if (target == 0) Asking.Refuse("没有可重置的节点");
        else
        {
            var question = UIRoot.ShowUI<WarningUIView>("将重置至最近可重置节点.\n是否继续?");
            question.OnConfirmChange = () => Asking.Send(() => request(target));
            SoundMgr.Ins.PlayByAudioId(SoundId.Click);
        }
    }
}
