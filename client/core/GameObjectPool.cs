namespace Kestrune.Client;

/// <summary>Parks objects of the battle by key, so that a wave of monsters makes no new ones.</summary>
public sealed class GameObjectPool : MonoSingleton<GameObjectPool>
{
    /// <summary>Over all keys. A full pool takes nothing more; it never makes room.</summary>
    public const int MaxCache = 128;

    private readonly Dictionary<string, Queue<GameObject>> cacheGoDic = [];
    private GameObject cacheRoot = null!;
    private int count;

    protected override void Awake()
    {
        cacheRoot = new GameObject("CacheRoot", Transform);
        cacheRoot.SetActive(false);
    }

    public void CacheGameObject(string key, GameObject go)
    {
        if (!go.Exists()) return;
        if (count == MaxCache)
        {
            GameObject.Destroy(go);
            return;
        }
        if (!cacheGoDic.TryGetValue(key, out Queue<GameObject>? parked)) cacheGoDic[key] = parked = new Queue<GameObject>();
        parked.Enqueue(go);
        go.Transform.SetParent(cacheRoot.Transform, keepWorldPosition: false);
        count++;
    }

    /// <summary>The one that was parked first, or none. It stays hidden until the caller hangs it up elsewhere.</summary>
    public GameObject? GetGameObject(string key)
    {
        if (!cacheGoDic.TryGetValue(key, out Queue<GameObject>? parked) || !parked.TryDequeue(out GameObject? go)) return null;
        count--;
        return go;
    }
}
