using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The place behind the fight: two tiles that leap over each other while the camera walks.</summary>
public sealed class SceneEntity(Transform sceneParent) : EntityBase
{
    /// <summary>Every place is drawn as wide as this.</summary>
    public const float TileWidth = 16.88f;

    private GameObject? _sceneBg01, _sceneBg02;
    private AssetHandle<Template>? _loader;
    private Action? _loaded;
    private string? curLevelKey;
    private float _bgGap;

    public override void Initialize(Vector2 pos) => sceneParent.LocalPosition = new Vector3(pos, 0);
    public override void Simulate() { }
    public override void Deactive() => ReleaseLevel();

    /// <summary>
    /// Calls back when the place stands, at once when it already does. One that cannot be loaded calls back, too: a fight
    /// without a background is better than none. Only whoever is overtaken by another place never hears of it.
    /// </summary>
    public void ChangeLevel(string levelKey, float bgGap, Action? callback)
    {
        if (levelKey.Length == 0 || levelKey == curLevelKey)
        {
            if (_loader != null) _loaded += callback;
            else callback?.Invoke();
            return;
        }
        ReleaseLevel();
        curLevelKey = levelKey;
        _bgGap = bgGap;
        _loaded = callback;
        _loader = Assets.LoadTemplate(levelKey);
        _loader.Completed += OnLoaded;
    }

    private void OnLoaded(AssetHandle<Template> handle)
    {
        _loader = null;
        if (handle.Result == null)
        {
            LogUtil.Error($"Instantiate {handle.Key} from addressabe failed");
            // The next mode that asks for it may have more luck.
            curLevelKey = null;
        }
        else if (sceneParent.Exists())
        {
            _sceneBg01 = handle.Result.Instantiate(sceneParent);
            _sceneBg02 = handle.Result.Instantiate(sceneParent);
        }
        Action? loaded = _loaded;
        _loaded = null;
        loaded?.Invoke();
    }

    public void ReleaseLevel()
    {
        _loader?.Release();
        _loader = null;
        _loaded = null;
        curLevelKey = null;
        GameObject.Destroy(_sceneBg01);
        GameObject.Destroy(_sceneBg02);
        _sceneBg01 = _sceneBg02 = null;
    }

    /// <summary>One tile on each side of the camera, which sees less than a tile.</summary>
    public override void Visualize()
    {
        if (GameRules.Camera is not { } camera || !_sceneBg01.Exists() || !_sceneBg02.Exists()) return;
        float tile = camera.GetPosition().X / _bgGap;
        _sceneBg01.Transform.LocalPosition = new Vector3(MathF.Floor(tile) * _bgGap, 0, 0);
        _sceneBg02.Transform.LocalPosition = new Vector3(MathF.Ceiling(tile) * _bgGap, 0, 0);
    }
}
