using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// An entity with a model: a template's instance that is taken from the pool of parked ones or arrives a frame later.
/// Everything works without it, too, as before it arrives or when there is no such template.
/// </summary>
public class ModelEntity : EntityBase
{
    private AssetHandle<GameObject>? _loader;
    private bool isShow = true;
    private float originScale = 1;  // of the kind
    private float buffScale = 1;    // by skills
    private float crowdScale = 1;   // for the neighbours' sake

    protected string? modelName;
    protected Transform? modelParent;
    protected GameObject? modelGo;
    protected Box _rectBox;

    /// <summary>It has left the battle. What was planned for later asks this first.</summary>
    public bool isDestroy { get; private set; }

    /// <summary>Of the kind, and by skills.</summary>
    public float ModelScale => originScale * buffScale;

    /// <summary>How large it is seen. The fight knows nothing of the difference from <see cref="ModelScale"/>.</summary>
    public float DrawnScale => ModelScale * crowdScale;

    /// <summary>What can be hit, relative to the position.</summary>
    public Box RectBox => _rectBox with { Width = _rectBox.Width * ModelScale, Height = _rectBox.Height * ModelScale };

    public GameObject? GetModelGo() => modelGo.Exists() ? modelGo : null;
    public string? GetModelName() => modelName;
    public bool GetModelActive() => isShow;
    public void SetModelParent(Transform? parent) => modelParent = parent;

    public override void Initialize(Vector2 pos)
    {
        isDestroy = false;
        position = pos;
        posChangeBuffer = true;
        isShow = true;
        originScale = buffScale = crowdScale = 1;
        ChangeModel();
    }

    public override void Simulate() { }

    /// <summary>Positions change in fixed steps and reach the model here.</summary>
    public override void Visualize()
    {
        if (posChangeBuffer) SetModelPosition();
    }

    public override void Deactive()
    {
        ReleaseModel();
        isDestroy = true;
        modelParent = null;
    }

    /// <summary>Names the next model; <see cref="ChangeModel"/> loads it.</summary>
    public void SetModelName(string? key)
    {
        if (key == modelName) return;
        if (!string.IsNullOrEmpty(modelName)) ReleaseModel();
        modelName = key;
        LoadVertexData();
    }

    protected virtual void LoadVertexData() => _rectBox = EntityVertexMgr.Ins.GetEntityCollider(modelName)?.rect ?? default;

    public void ChangeModel()
    {
        if (string.IsNullOrEmpty(modelName) || modelGo.Exists() || _loader != null) return;
        if (TakeParked(modelName) is { } parked)
        {
            ResLoaded(parked);
            OnModelChanged();
            return;
        }
        _loader = Assets.Instantiate(modelName);
        _loader.Completed += ModelSucceed;
    }

    protected virtual GameObject? TakeParked(string key) => GameObjectPool.Ins.GetGameObject(key);

    protected virtual void Park(string key, GameObject model) => GameObjectPool.Ins.CacheGameObject(key, model);

    private void ModelSucceed(AssetHandle<GameObject> handle)
    {
        _loader = null;
        if (!handle.Succeeded)
        {
            LogUtil.Error($"Instantiate {modelName} from addressabe failed");
            return;
        }
        ResLoaded(handle.Result!);
        OnModelChanged();
    }

    protected virtual void ResLoaded(GameObject instance)
    {
        modelGo = instance;
        // Hidden until it stands in its place, or it would be seen to glide there from where it was parked.
        instance.SetActive(false);
        instance.Transform.SetParent(modelParent, keepWorldPosition: false);
        instance.Transform.LocalRotation = 0;
        SetModelPosition();
        SetModelScale();
        instance.SetActive(isShow);
    }

    protected virtual void OnModelChanged() { }

    /// <summary>The model still exists.</summary>
    protected virtual void BeforeReleaseModel() { }

    protected virtual void ReleaseModel()
    {
        BeforeReleaseModel();
        if (modelGo.Exists()) Park(modelName!, modelGo);
        modelGo = null;
        // A late arrival must not reach an entity that has gone.
        _loader?.Release();
        _loader = null;
        modelName = null;
    }

    public void ShowModel(bool show)
    {
        isShow = show;
        SetModelPosition();
        if (modelGo.Exists()) modelGo.SetActive(show);
    }

    /// <summary>Depth follows height: who stands further up the picture is further away.</summary>
    public virtual Vector3 GetModelPosition() => new(position, position.Y * 0.01f);

    public Vector3 GetGoPosition() => modelGo.Exists() ? modelGo.Transform.Position : GetModelPosition();

    public void SetModelPosition()
    {
        if (!modelGo.Exists()) return;
        modelGo.Transform.LocalPosition = GetModelPosition();
        posChangeBuffer = false;
    }

    public void SetOriginScale(float scale)
    {
        originScale = scale;
        SetModelScale();
    }

    /// <summary>Skills make a unit larger and smaller again.</summary>
    public void AlterModelScale(float delta)
    {
        buffScale += delta;
        SetModelScale();
    }

    /// <summary>Draws it this much smaller, so that it leaves its neighbours in sight.</summary>
    public void MakeRoom(float scale)
    {
        crowdScale = scale;
        SetModelScale();
    }

    private void SetModelScale()
    {
        if (modelGo.Exists()) modelGo.Transform.LocalScale = new Vector3(DrawnScale);
    }
}
