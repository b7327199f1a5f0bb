namespace Kestrune.Client;

/// <summary>Keeps models that nobody shows just now, so that the next enemy of the same look costs nothing.</summary>
public sealed class GameObjectPool : MonoSingleton<GameObjectPool>
{
    private const int MaxCache = 128;

    private readonly Dictionary<string, Queue<GameObject>> cacheGoDic = [];
    private GameObject cacheRoot = null!;
    private int count;

    protected override void Awake()
    {
        cacheRoot = new GameObject("CacheRoot", Transform);
        cacheRoot.SetActive(false);
    }

    /// <summary>Takes an object over; it is hidden, or destroyed when there is no room.</summary>
    public void CacheGameObject(string key, GameObject go)
    {
        // The scene it stood in may have gone first, and taken it along.
        if (!go.Exists()) return;
        if (count == MaxCache)
        {
            GameObject.Destroy(go);
            return;
        }
        ParkedUnder(key).Enqueue(go);
        go.Transform.SetParent(cacheRoot.Transform, keepWorldPosition: false);
        count++;
    }

    /// <summary>The object that was parked longest under the key, or none. It stays hidden until it gets another parent.</summary>
    public GameObject? GetGameObject(string key)
    {
        if (!ParkedUnder(key).TryDequeue(out GameObject? go)) return null;
        count--;
        return go;
    }

    /// <summary>There from the first question on, so that a model that leaves makes no garbage.</summary>
    private Queue<GameObject> ParkedUnder(string key) =>
        cacheGoDic.TryGetValue(key, out Queue<GameObject>? parked) ? parked : cacheGoDic[key] = new Queue<GameObject>(capacity: 4);
}
