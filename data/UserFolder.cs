namespace Kestrune.Data;

/// <summary>Where settings and players are kept unless another place is named.</summary>
public static class UserFolder
{
    // Without DoNotVerify a folder that is yet to be made reads as "", and players would lie wherever the program was started.
    public static string Usual => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "Kestrune");

    /// <summary>The server's share of such a folder.</summary>
    public static string OfServer(string folder) => Path.Combine(folder, "server");
}
