using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Rewards of views, in front of everything.</summary>
public sealed class FlyIconPool : FlyIcons
{
    private const int MostIconsOfReward = 10;

    private static FlyIconPool? _ins;

    public static FlyIconPool Ins => Get(ref _ins, UILayer.Top);

    public static void Fly(int itemId, Vector2 start, Vector2 end, int count, Action? done) =>
        Ins.Start(PictureOf(itemId), start, end, count, done);

    public static void Fly(Sprite sprite, Vector2 start, Vector2 end, int count, Action? done) => Ins.Start(icon =>
    {
        icon.SetIconKey("");
        icon.Sprite = sprite;
        icon.Color = Color.White;
    }, start, end, count, done);

    /// <summary>What a quest has paid, from its picture to where each thing belongs.</summary>
    public static void FlyRewards(IEnumerable<ShowItem> rewards, RectTransform from)
    {
        foreach (ShowItem reward in rewards)
        {
            int icons = (int)BigInteger.Min(AttrUtil.GetShowItemCount(reward), MostIconsOfReward);
            Fly(reward.ItemConfigId, from.CanvasArea.Center, GetGeneralEndPos(reward.ItemConfigId), icons, null);
        }
    }

    // ---- Where rewards go to. Asked anew each time: after another login the main screen is another one.

    private static Vector2 PlaceOf(Func<MainUIView, RectTransform> part) =>
        UIRoot.GetSingleUI<MainUIView>() is { HasLoad: true, transform: not null } main ? part(main).CanvasArea.Center : Vector2.Zero;

    public static Vector2 MainCoinPos => PlaceOf(static main => main.CoinTr());
    public static Vector2 MainDiamonPos => PlaceOf(static main => main.DiamonTr());
    public static Vector2 MainHeroBtnPos => PlaceOf(static main => main.HeroMenuBtnTr());

    /// <summary>Money flies to its counter, anything else to the heroes.</summary>
    public static Vector2 GetGeneralEndPos(int itemId) => itemId switch
    {
        _coinId => MainCoinPos,
        _diamonId => MainDiamonPos,
        _ => MainHeroBtnPos,
    };
}
