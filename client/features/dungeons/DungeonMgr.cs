namespace Kestrune.Client;

/// <summary>Dungeons and their progress.</summary>
public sealed class DungeonMgr : BaseMgr<DungeonMgr>
{
    public Dictionary<int, Protocol.DungeonDetail> DungeonDic { get; } = [];

    /// <summary>Asks for a raid that was not finished.</summary>
    public void ReqResumeJijieDungeon() { }

    public override void ResetData() { }
}
