/*
 * Turns button clicks and typed fields into GET requests. SetLoginInfo stores the base address in
 * a static field, so it has to run before a command goes out, and each call replaces the address.
 * Open fills the item list, AddEvent ties the buttons to their actions, and most commands hand
 * their values to Act, which appends them to the address as a query. SendGm then sends the request
 * and reports the outcome only in the log. What is typed into the GM field skips Act and is sent
 * as it stands.
 */
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Kestrune.Client;

public sealed class DebugGMUIBingding : BaseUIBinding
{
    public FlagButton CloseBtn = null!;
    public InputField GmLabel = null!;
    public Button SendGmBtn = null!;
    public Dropdown QuestType = null!;
    public InputField QuestIdLabel = null!, QuestProgressLabel = null!;
    public Button SetQuestProgressBtn = null!;
    public Dropdown ItemDropDown = null!;
    public InputField ItemNumInput = null!;
    public Button AddItemBtn = null!;
    public InputField ItemIdInput = null!, ItemNumInput2 = null!;
    public Button AddItemBtn2 = null!;
    public InputField CoinField = null!, DaimonField = null!;
    public Button AddCoinBtn = null!, AddDaimonBtn = null!;
    public Button GetAllSkillBtn = null!, GetAllEquipBtn = null!, GetAllCompBtn = null!;
    public Button GetAllAorBtn = null!, GetAllMineToolBtn = null!;
    public Button RemoveAdBtn = null!, CancelAdBtn = null!, AddStarMineExpBtn = null!, RemoveGuideBtn = null!;
    public Button UnlockModule = null!, shibeisu = null!, loginOutBtn = null!;
}

/// <summary>
/// Commands for testers. They go to the game server's GM address, and what they change comes back like any other change.
/// Without <see cref="GmSettings"/> the main screen has no button for the panel.
/// </summary>
public sealed partial class DebugGMUIView : BaseUI<DebugGMUIBingding>
{
    private const int WaitSeconds = 3, FirstGuide = 100, LastGuide = 132;

    /// <summary>
    /// Ends in the account parameter, so Act can add more after an ampersand; empty without
    /// GmSettings. It holds the GM password too, so whatever logs it must mask that, as SendGm
    /// does.
    /// </summary>
    private static string _gmUrl = "";

    private List<ItemConfig>? _itemConfigList;

    protected override string _resKey => "Z_DebugGM/DebugGmPanel";

    /// <summary>Every module answers that it is open.</summary>
    public static bool UnlockALLModule { get; set; }

    public static bool HasEndpoint => GmSettings.Current != null;

    public static void SetLoginInfo(string serverUri, string accountName) =>
        _gmUrl = GmSettings.Current?.Address(serverUri, accountName) ?? "";

    protected override void Open(object[] args)
    {
        // A second Open of the same view keeps the list, so the options are built only once.
        if (_itemConfigList != null) return;
        _itemConfigList = ItemConfigTable.Ins.GetAllItemConfigList();
        // Must keep the order of the list, because the dropdown's index later picks the TypeId
        // from it.
        _uib.ItemDropDown.Options = [.. _itemConfigList.Select(item => item.Name)];
    }

    protected override void AddEvent()
    {
        Listen(_uib.CloseBtn.onClick, (_, _) => Close(true));
        Listen(_uib.SendGmBtn.onClick, () => SendGm(_uib.GmLabel.Content));
        Listen(_uib.SetQuestProgressBtn.onClick, AddQuestProgress);
        Listen(_uib.AddItemBtn.onClick, () => AddItem(_itemConfigList![_uib.ItemDropDown.Value].TypeId, _uib.ItemNumInput));
        Listen(_uib.AddItemBtn2.onClick, AddTypedItem);
        Listen(_uib.AddCoinBtn.onClick, () => AddMoney("coin", _uib.CoinField));
        Listen(_uib.AddDaimonBtn.onClick, () => AddMoney("diamond", _uib.DaimonField));
        Listen(_uib.GetAllSkillBtn.onClick, () => AddRange(70001, 70021, 1));
        Listen(_uib.GetAllEquipBtn.onClick, () => AddRange(10001, 10031, 1));
        Listen(_uib.GetAllCompBtn.onClick, () => AddRange(40001, 40042, 1));
        Listen(_uib.GetAllAorBtn.onClick, () => AddRange(20001, 20031, 1));
        // The range takes in each id from PICKAXE through DRILL, so whatever lies between the two
        // is added as well.
        Listen(_uib.GetAllMineToolBtn.onClick, () => AddRange(ItemConfigTable.PICKAXE, ItemConfigTable.DRILL, 100));
        Listen(_uib.RemoveAdBtn.onClick, () => Act("freeAdvertisement", ("params", "1")));
        Listen(_uib.CancelAdBtn.onClick, () => Act("freeAdvertisement", ("params", "0")));
        Listen(_uib.AddStarMineExpBtn.onClick, () => Act("addStarExp", ("params", "100")));
        Listen(_uib.RemoveGuideBtn.onClick, () => Act("finishGuide", ("id", string.Join(',', Ids(FirstGuide, LastGuide)))));
        Listen(_uib.UnlockModule.onClick, UnlockModules);
        Listen(_uib.shibeisu.onClick, MainStageMgr.Ins.shibeisu);
        Listen(_uib.loginOutBtn.onClick, LoginMgr.Ins.Logout);
    }

    /// <summary>
    /// The dropdown counts from 0 and the sent type from 1, so the first option goes out as
    /// questType 1.
    /// </summary>
    private void AddQuestProgress() => Act(
        "addQuestProgress",
        ("questType", $"{_uib.QuestType.Value + 1}"),
        ("questId", _uib.QuestIdLabel.Content.Trim()),
        ("progress", _uib.QuestProgressLabel.Content.Trim()));

    private void AddTypedItem()
    {
        // Text that is not a whole number within the range of an int sends nothing.
        if (int.TryParse(_uib.ItemIdInput.Content, CultureInfo.InvariantCulture, out int id)) AddItem(id, _uib.ItemNumInput2);
    }

    private static void AddItem(int id, InputField countField)
    {
        if (NumberIn(countField) is { } count) Act("addItem", ("items", $"{id}_{count}"));
    }

    private static void AddMoney(string kind, InputField field)
    {
        if (NumberIn(field) is { } amount) Act("addMoney", (kind, $"{amount}"));
    }

    /// <summary>
    /// One request for the whole range, both ends included: 10001 to 10003 with count 1 becomes
    /// 10001_1|10002_1|10003_1.
    /// </summary>
    private static void AddRange(int first, int last, int count) =>
        Act("addItem", ("items", string.Join('|', Ids(first, last).Select(id => $"{id}_{count}"))));

    /// <summary>The server has gates of its own, and would refuse what only the client lets through.</summary>
    private static void UnlockModules()
    {
        // The answer is not awaited, so the client opens its modules even when the request fails.
        // The static flag outlasts the panel, until AppLauncher.Reset.
        Act("unlockModules");
        UnlockALLModule = true;
        ModuleLockMgr.Ins.DebugUnlockAllModule();
    }

    private static IEnumerable<int> Ids(int first, int last) => Enumerable.Range(first, last - first + 1);

    /// <summary>
    /// Null for empty text, fractions or thousands separators, and then the callers send nothing.
    /// Amounts beyond a long still fit.
    /// </summary>
    private static BigInteger? NumberIn(InputField field) =>
        BigInteger.TryParse(field.Content, CultureInfo.InvariantCulture, out BigInteger number) ? number : null;

    private static void Act(string act, params (string Name, string Value)[] values) =>
        SendGm($"{_gmUrl}&{GmSettings.Query([("act", act), .. values])}");

    private static void SendGm(string gmString)
    {
        Asking.Wait(WaitSeconds);
        Http.Get(gmString, answer =>
        {
            // Comes before the outcome is looked at, so a failed request, whose answer is null,
            // ends the wait as well.
            Asking.Answered();
            (string colour, string outcome) = answer != null ? ("#00ff00", "Success!") : ("#ff0000", "Failed!");
            LogUtil.Debug($"<color={colour}>GM => {Password().Replace(gmString, "passwd=***")} {outcome}</color>");
        });
    }

    /// <summary>
    /// Stops at the next ampersand. Query escapes one inside the password as %26, so the whole
    /// value is masked.
    /// </summary>
    [GeneratedRegex("passwd=[^&]*")]
    private static partial Regex Password();
}
