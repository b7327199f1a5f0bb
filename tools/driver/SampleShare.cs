namespace Kestrune.Driver;

/// <summary>What one feature adds to the sample players. Each is a file in Samples/ and is found by itself.</summary>
internal abstract class SampleShare
{
    /// <summary>Lower ones come first: a share that builds on another names a higher number.</summary>
    protected virtual int Order => 0;

    /// <summary>Changes the player on the server, before his first login; every module is open. The new player gets no shares.</summary>
    protected abstract void Add(Player player, Sample sample);

    public static void Prepare(Player player, Sample sample, bool guided)
    {
        if (!guided) player.Get<Guide>().Finished.UnionWith(player.Tables.Get<GuideConfigTable>().Rows.Select(step => step.GuideGroup));
        if (sample == Sample.New) return;
        // The day has begun, so that what a share says of today is not reset by the login.
        player.BeginDay();
        player.OpenAll();
        foreach (SampleShare share in Every.One<SampleShare>().OrderBy(share => share.Order)) share.Add(player, sample);
    }
}
