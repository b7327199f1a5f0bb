using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Driver;

namespace Kestrune.Bot;

/// <summary>How many of each day's adverts a player watches.</summary>
public enum Adverts { None, Half }

/// <summary>Watches adverts as a player does: ordered from the server, seen to their end, while the fight goes on.</summary>
public sealed class AdvertViewer(GameDriver game, Adverts share)
{
    public int Watched { get; private set; }

    /// <summary>Watches one if it is to be had and within the share; <paramref name="reward"/> then asks for what it pays.</summary>
    public bool Watch(int advert, Action? reward = null)
    {
        if (!Wants(advert)) return false;
        bool? isPaid = null;
        AdMgr.Ins.ShowAd(advert, watched => isPaid = watched, 0);
        if (isPaid == null)
        {
            game.Until("the advert begins", Sight.IsOpen<DesktopAdUIView>);
            DesktopAdUIView sheet = UIRoot.GetSingleUI<DesktopAdUIView>()!;
            game.Until("the advert ends", () => sheet.IsOver);
            sheet.Close(true);
            game.Until("the game hears of its end", () => isPaid != null);
            Watched++;
        }
        if (isPaid == true) reward?.Invoke();
        return true;
    }

    public bool Wants(int advert)
    {
        if (share == Adverts.None || AdMgr.Ins.GetAdInfo(advert) is not { } quota) return false;
        if (TimeUtil.ServerTime < quota.NextTime) return false;
        // Half of an odd number is one more on every second day.
        return quota.UsedCount < (quota.TotalCount + game.Clock.GetUtcNow().DayOfYear % 2) / 2;
    }
}
