/*
 * Turns button presses into HTTP GET requests that carry the credentials, the account and a
 * command in their query. SetLoginInfo has to run first, because it stores the base address that
 * Act extends with the command's name and values. AddEvent ties the buttons to their commands, and
 * AddItems, AddMoney and AddRange shape the values before Act passes the address to SendGm. SendGm
 * covers the request with a waiting window and logs the outcome with the password masked.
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
    public Button GetAllSkillBtn = null!, GetAllEquipBtn = null!, GetAllCompBtn = null!, GetAllAorBtn = null!, GetAllMineToolBtn = null!;
    public Button RemoveAdBtn = null!, CancelAdBtn = null!, AddStarMineExpBtn = null!, RemoveGuideBtn = null!;
    public Button UnlockModule = null!, shibeisu = null!, loginOutBtn = null!;
}

/// <summary>
/// Commands for testers. They go to the game server's GM address, and what they change comes back like any other change.
/// The credentials stand in the environment; without them there is no panel.
/// </summary>
public sealed partial class DebugGMUIView : BaseUI<DebugGMUIBingding>
{
    private const int WaitSeconds = 3;

    private static readonly string _user = Setting("KESTRUNE_GM_USER"), _password = Setting("KESTRUNE_GM_PASSWORD"), _host = Setting("KESTRUNE_GM_HOST");
    private static string _gmUrl = "";

    /// <summary>
    /// Null until the first Open, which makes it the sign that the dropdown is still to be filled.
    /// </summary>
    private List<ItemConfig>? _itemConfigList;

    protected override string _resKey => "Z_DebugGM/DebugGmPanel";

    /// <summary>Every module answers that it is open.</summary>
    public static bool UnlockALLModule { get; set; }

    /// <summary>
    /// The host may be missing, as GmAddress then keeps the gate's own.
    /// </summary>
    public static bool HasEndpoint => _user.Length > 0 && _password.Length > 0;

    private static string Setting(string name) => Environment.GetEnvironmentVariable(name) ?? "";

    /// <summary>Commands go beside the gate that the player is connected to, and concern him.</summary>
    public static void SetLoginInfo(string serverUri, string accountName) =>
        _gmUrl = HasEndpoint ? GmAddress(serverUri, _host, _user, _password, accountName) : "";

    /// <summary>
    /// A wss gate on port 8001 becomes https on port 8003 with the path /gm; any scheme but wss
    /// becomes http, and any other port stays.
    /// </summary>
    internal static string GmAddress(string gate, string host, string user, string password, string account)
    {
        var address = new UriBuilder(gate) { Path = "/gm" };
        address.Scheme = address.Scheme == "wss" ? "https" : "http";
        if (address.Port == 8001) address.Port = 8003;
        if (host.Length > 0) address.Host = host;
        return $"{address.Uri}?username={Escape(user)}&passwd={Escape(password)}&account={Escape(account)}";
    }

    /// <summary>What somebody typed must stay one value and cannot name another account or act.</summary>
    private static string Escape(string value) => Uri.EscapeDataString(value);

    protected override void Open(object[] args)
    {
        if (_itemConfigList != null) return;
        _itemConfigList = ItemConfigTable.Ins.GetAllItemConfigList();
        // Same order as the list, because the add button uses the dropdown's value as an index
        // into it.
        _uib.ItemDropDown.Options = [.. _itemConfigList.Select(item => item.Name)];
    }

    protected override void AddEvent()
    {
        Listen(_uib.CloseBtn.onClick, (_, _) => Close(true));
        // The typed text goes out as it is, without the base address, credentials or account that
        // Act would put before it.
        Listen(_uib.SendGmBtn.onClick, () => SendGm(_uib.GmLabel.Content));
        // The dropdown counts from zero and the command from one, so the first choice sends
        // questType 1.
        Listen(_uib.SetQuestProgressBtn.onClick, () => Act("addQuestProgress", ("questType", $"{_uib.QuestType.Value + 1}"),
            ("questId", _uib.QuestIdLabel.Content.Trim()), ("progress", _uib.QuestProgressLabel.Content.Trim())));
        Listen(_uib.AddItemBtn.onClick, () =>
        {
            // Text that isn't a whole number sends nothing. Item 10001 with a count of 5 goes out
            // as 10001_5.
            if (IsNumber(_uib.ItemNumInput, out BigInteger count)) AddItems($"{_itemConfigList![_uib.ItemDropDown.Value].TypeId}_{count}");
        });
        Listen(_uib.AddItemBtn2.onClick, () =>
        {
            if (int.TryParse(_uib.ItemIdInput.Content, CultureInfo.InvariantCulture, out int id) && IsNumber(_uib.ItemNumInput2, out BigInteger count)) AddItems($"{id}_{count}");
        });
        Listen(_uib.AddCoinBtn.onClick, () => AddMoney("coin", _uib.CoinField));
        Listen(_uib.AddDaimonBtn.onClick, () => AddMoney("diamond", _uib.DaimonField));

        // Both ends belong to the range: 70001 to 70021 asks for up to 21 ids, one of each.
        Listen(_uib.GetAllSkillBtn.onClick, () => AddRange(70001, 70021, 1));
        Listen(_uib.GetAllEquipBtn.onClick, () => AddRange(10001, 10031, 1));
        Listen(_uib.GetAllCompBtn.onClick, () => AddRange(40001, 40042, 1));
        Listen(_uib.GetAllAorBtn.onClick, () => AddRange(20001, 20031, 1));
        // The first id must not lie above the last by more than one, or Enumerable.Range throws on
        // a negative count.
        Listen(_uib.GetAllMineToolBtn.onClick, () => AddRange(ItemConfigTable.PICKAXE, ItemConfigTable.DRILL, 100));
        Listen(_uib.RemoveAdBtn.onClick, () => Act("freeAdvertisement", ("params", "1")));
        Listen(_uib.CancelAdBtn.onClick, () => Act("freeAdvertisement", ("params", "0")));
        Listen(_uib.AddStarMineExpBtn.onClick, () => Act("addStarExp", ("params", "100")));
        // The second argument is a count, not an end: the ids run from 100 to 132.
        Listen(_uib.RemoveGuideBtn.onClick, () => Act("finishGuide", ("id", string.Join(',', Enumerable.Range(100, 33)))));

        Listen(_uib.UnlockModule.onClick, () =>
        {
            Act("unlockModules");
            // Set without waiting for the server's answer, and static, so it outlasts this panel.
            UnlockALLModule = true;
            ModuleLockMgr.Ins.DebugUnlockAllModule();
        });
        Listen(_uib.shibeisu.onClick, MainStageMgr.Ins.shibeisu);
        Listen(_uib.loginOutBtn.onClick, LoginMgr.Ins.Logout);
    }

    private static bool IsNumber(InputField field, out BigInteger number) => BigInteger.TryParse(field.Content, CultureInfo.InvariantCulture, out number);

    private static void AddMoney(string kind, InputField field)
    {
        // The kind is the name of the parameter, not its value: 500 coins become coin=500.
        if (IsNumber(field, out BigInteger amount)) Act("addMoney", (kind, $"{amount}"));
    }

    /// <summary>Only what there is: one unknown item and the server refuses them all.</summary>
    private static void AddRange(int first, int last, int count) =>
        AddItems(string.Join('|', Enumerable.Range(first, last - first + 1).Where(ItemConfigTable.Ins.ContainKey).Select(id => $"{id}_{count}")));

    /// <summary>
    /// Several items are joined by a bar, as in 10001_1|10002_1; Act escapes the bar along with the
    /// rest.
    /// </summary>
    private static void AddItems(string items) => Act("addItem", ("items", items));

    /// <summary>
    /// Begins with an ampersand because the base address already has a query. Values are escaped
    /// but names are not, so names must be plain literals.
    /// </summary>
    private static void Act(string act, params (string Name, string Value)[] values) =>
        SendGm($"{_gmUrl}&act={act}{string.Concat(values.Select(value => $"&{value.Name}={Escape(value.Value)}"))}");

    /// <summary>
    /// Stops at the next ampersand, which covers the whole password because Escape has encoded any
    /// ampersand inside it.
    /// </summary>
    [GeneratedRegex("passwd=[^&]*")]
    private static partial Regex Secret();

    private static void SendGm(string gmString)
    {
        UIRoot.ShowUI<WaitingUIView>(WaitSeconds);
        Http.Get(gmString, answer =>
        {
            // Comes before the outcome is looked at, so that a failed request, whose answer is
            // null, takes the window away too.
            UIRoot.CloseSingleUI<WaitingUIView>(true);
            string address = Secret().Replace(gmString, "passwd=***");
            LogUtil.Debug(answer != null ? $"<color=#00ff00>GM => {address} Success!</color>" : $"<color=#ff0000>GM => {address} Failed!</color>");
        });
    }
}
