namespace Kestrune.Tests.Server;

/// <summary>Reads the one mail in which an event sent what was left to claim.</summary>
internal static class LeftoverMail
{
    public static string Of(Player player, int configId) =>
        string.Join(',', player.Get<Mailbox>().Letters.Single(letter => letter.ConfigId == configId).Rewards);
}
