namespace Kestrune.Driver;

/// <summary>The ways from the main screen into the main windows.</summary>
public static class Entrances
{
    /// <summary>Each is the parts to tap, with spaces between them.</summary>
    public static IReadOnlyList<string> All { get; } =
    [
        "OpenPersonal", "OpenMail", "OpenDaily", "OpenSevenDay", "OpenBook", "OpenWheel", "OpenPassport", "OpenBenediction",
        "OpenFirstCharge", "OpenClubVip", "OpenActivity", "OpenActivity EnterLeague", "OpenActivity EnterLeague OpenShop",
        "hero", "hero ChangeBtn", "hero WeaponBtn", "hero ArmorBtn", "hero RingBtn",
        "hero skill", "hero supplies", "hero talent", "hero trait", "friend",
        "fight", "fight dungeonItems[0]/btnEnterGreen", "fight dungeonItems[3]/btnEnterGreen", "fight dungeonItems[4]/btnEnterGreen",
        "institute", "institute _entranceBtns[0]", "institute _entranceBtns[1]", "institute _entranceBtns[2]",
        "institute _entranceBtns[3]", "shop", "shop OpenGiftShop", "shop OpenDailyShop", "shop OpenSpecialShop",
    ];

    /// <summary>Opens a dungeon's window from the tab, while he has a ticket for it.</summary>
    public static string DungeonButton(int dungeon) =>
        $"dungeonItems[{DungeonConfigTable.Ins.Rows.TakeWhile(row => row.TypeId != dungeon).Count()}]/btnEnterGreen";

    public static void Walk(this ScreenDriver hands, string way) => Array.ForEach(way.Split(' '), hands.Tap);
}
