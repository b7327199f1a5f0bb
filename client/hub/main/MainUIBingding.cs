/*
 * Gathers the scene objects that MainUIView reaches through _uib, and has no logic of its own. The
 * fields start as null or empty and must be filled before the view uses them, since its AddEvent
 * reads them at once to build the tabs and entrances. Several arrays are tied by position to
 * constants or tables in the view, so their order matters as much as their content.
 */
namespace Kestrune.Client;

public sealed class MainUIBingding : BaseUIBinding
{
    // The bars and panels that the view shows and hides.
    public RectTransform adapter = null!;
    /// <summary>
    /// ShowMenus switches menuRoot, LeftBtnRoot and RightBtnRoot together when the game mode
    /// changes; TopBtnRoot is not among them.
    /// </summary>
    public GameObject menuRoot = null!, TopBtnRoot = null!, LeftBtnRoot = null!, RightBtnRoot = null!;
    public PlayerInfoView playerInfoView = null!;
    public PlayerAttrsView playerAttrsView = null!;
    public PlayerSkillView playerSkillView = null!;
    public DungeonEntrance dungeonEntrance = null!;
    public GameModeEntrance gameModeEntrance = null!;

    /// <summary>Parent of windows that open inside the main screen.</summary>
    public RectTransform MainUIViewRoot = null!;

    /// <summary>Coins of fallen enemies fly below it.</summary>
    public RectTransform flyGold = null!;

    // The battle's display.
    public GameObject mainStageRoot = null!, cycleIcon = null!, roundRoot = null!, bossRoot = null!, bossFadeGo = null!;
    public Text stageName = null!, bossTips = null!;
    public FlagButton btnBoss = null!;
    public Image roundFg = null!, leftHero = null!, rightBoss = null!;
    public SliderImage bossTimeFg = null!;
    public Text bossSeconds = null!;
    public RectTransform victroy = null!;
    public RectTransform speedUpBg = null!;
    public GameObject speedUpAddIcon = null!, speedUpAdIcon = null!, speedUpAddText = null!;
    public Text speedUpTimeText = null!;

    // Entrances.
    public GameObject WheelBtn = null!, DailyBtn = null!, BookBtn = null!, SevenDayBtn = null!, GMBtn = null!;
    public Sway WheelActor = null!;
    public GameObject WheelRedPoint = null!, WheelAdPoint = null!;
    public GameObject dailyQuestRedPoint = null!, BookBtnRedPoint = null!, SevenDayRedPoint = null!;
    public GameObject passportBtn = null!, passportRedPoint = null!;
    public CountdownClock passportEndTimeText = null!;
    public GameObject sideFightNote = null!;
    public GameObject PlaceBtn = null!, clubVipBtn = null!, firstChargeBtn = null!, firstChargeRedPoint = null!;
    public GameObject mailBtn = null!, mailRedPoint = null!, mailAdPoint = null!;
    public GameObject BlessingBtn = null!, BenedictionRedPoint = null!, BenedictionAdPoint = null!;
    public GameObject activityBtn = null!, activityRedPoint = null!;
    /// <summary>
    /// Same order as _blessings in the view: strength, wealth, wisdom. RefreshBlessingIcon uses the
    /// position found there as the index here.
    /// </summary>
    public Image[] BlessingIconShow = [];

    // The five tabs of the bottom menu.
    public LayoutItem[] donwItems = [];
    /// <summary>
    /// Indexed like donwItems: 0 hero, 1 companion, 2 dungeon, 3 game mode, 4 shop. A missing slot
    /// makes MakeTabs throw.
    /// </summary>
    public GameObject[] downLock = [];

    /// <summary>Of the first two tabs.</summary>
    public GameObject[] MainDownReddot = [];

    public GameObject shopRedPoint = null!, shopAdPoint = null!, gameModeRedPoint = null!;
}
