namespace Kestrune.Client;

/// <summary>The illustrations of all dungeons on top of each other, of which one shows.</summary>
public sealed class DungeonHeads : UIParts
{
    public GameObject[] titleBgList = [];

    public void Show(int dungeonId)
    {
        for (int i = 0; i < titleBgList.Length; i++) titleBgList[i].SetActive(i == DungeonConfigTable.IndexOf(dungeonId));
    }
}
