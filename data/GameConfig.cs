/*
 * Gathers the client's compile-time switches, sprite paths and two module numbers. As they are
 * const, their values are copied into the code that uses them, so an assembly built against an old
 * value keeps it until it is rebuilt.
 */
namespace Kestrune.Data;

/// <summary>Constants of the client.</summary>
public static class GameConfig
{
    public const string ClientVersion = "1.0.4";
    /// <summary>
    /// A branch on this constant is settled by the compiler, so it cannot be switched while the
    /// game runs.
    /// </summary>
    public const bool IsOpenAd = false;
    public const bool UseNet = true;

    public const string Image_Suo_Gray = "UIAssets/Atlas/Common[common_ico_suo]";
    public const string Image_Suo_Color = "UIAssets/Atlas/Common[common_ico_suo2]";
    public const string Image_Jia_Gray = "UIAssets/Atlas/Common[common_ico_jia]";
    public const string Image_Jia_White = "UIAssets/Atlas/Common[common_ico_jia2]";
    public const string Image_Jian_White = "UIAssets/Atlas/Common[common_ico_jian]";
    public const string Image_Common_BgDk2 = "UIAssets/Atlas/Common[common_bg_dk2]";
    public const string Image_Progress_Blue_Double = "UIAssets/Atlas/Common[common_lab_sliced3]";
    public const string Image_Progress_Yellow_Double = "UIAssets/Atlas/Common[common_lab_sliced4]";
    public const string Image_Progress_Blue_Single = "UIAssets/Atlas/Common[common_lab_sliced1]";
    public const string Image_Btn_Blue = "UIAssets/Atlas/Common[common_btn3]";
    public const string Image_Btn_Yellow = "UIAssets/Atlas/Common[common_btn2]";
    public const string Image_Btn_Green = "UIAssets/Atlas/Common[common_btn]";

    /// <summary>
    /// These are not numbers of ModuleId, where 10 is Collection and 11 is SevenDays.
    /// </summary>
    public const int Module_HeroId = 10;
    public const int Module_TalentId = 11;
}
