namespace Kestrune.GamePlay;

/// <summary>Gathers the campaign's kills, for which the server pays, and tells them once a second instead of one by one.</summary>
internal sealed class KillReport
{
    private const float Interval = 1;

    private readonly List<int> defeatEnemies = [];
    private float reqTimer;

    public void Add(int enemyId) => defeatEnemies.Add(enemyId);
    public void Clear() => defeatEnemies.Clear();

    /// <summary>Once a frame.</summary>
    public void SendWhenDue(int stageId, int round)
    {
        if (reqTimer > 0)
        {
            reqTimer -= Time.DeltaTime;
            return;
        }
        reqTimer = Interval;
        Send(stageId, round);
    }

    public void Send(int stageId, int round)
    {
        if (defeatEnemies.Count == 0) return;
        MainStageMgr.Ins.ReqDefeatEnemy(defeatEnemies, stageId, round);
        Clear();
    }
}
