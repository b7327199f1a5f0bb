namespace Kestrune.Client;

public static class GameObjectUtil
{
    /// <summary>Nothing happens to an object that is absent or already destroyed.</summary>
    public static void Destroy(GameObject? it) => GameObject.Destroy(it);

    public static void RemoveFirstChild(Transform it)
    {
        if (it.ChildCount > 0) GameObject.Destroy(it.GetChild(0).GameObject);
    }
}
