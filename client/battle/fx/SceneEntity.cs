using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The place behind the fight: two tiles that leap over each other while the camera walks.</summary>
public sealed class SceneEntity(Transform sceneParent) : EntityBase
{
    private GameObject? _sceneBg01, _sceneBg02;
    private string? curLevelKey;
    private float _bgGap;

    public override void Initialize(Vector2 pos) => sceneParent.LocalPosition = new Vector3(pos, 0);
    public override void Simulate() { }
    public override void Deactive() => ReleaseLevel();

    /// <summary>Calls back when the place stands, at once when it already does.</summary>
    public void ChangeLevel(string levelKey, float bgGap, Action? loaded)
    {
        if (levelKey.Length == 0 || levelKey == curLevelKey)
        {
            loaded?.Invoke();
            return;
        }
        ReleaseLevel();
        curLevelKey = levelKey;
        _bgGap = bgGap;
        Assets.LoadTemplate(levelKey).Completed += handle =>
        {
            // Another place may have been asked for since.
            if (curLevelKey != levelKey || !sceneParent.Exists()) return;
            if (!handle.Succeeded)
            {
                LogUtil.Error($"Instantiate {levelKey} from addressabe failed");
                return;
            }
            _sceneBg01 = handle.Result!.Instantiate(sceneParent);
            _sceneBg02 = handle.Result!.Instantiate(sceneParent);
            loaded?.Invoke();
        };
    }

    public void ReleaseLevel()
    {
        curLevelKey = null;
        GameObject.Destroy(_sceneBg01);
        GameObject.Destroy(_sceneBg02);
        _sceneBg01 = _sceneBg02 = null;
    }

    public override void Visualize()
    {
        if (GameRules.Camera is not { } camera || !_sceneBg01.Exists() || !_sceneBg02.Exists()) return;
        float tile = MathF.Floor(camera.GetPosition().X / _bgGap);
        _sceneBg01.Transform.LocalPosition = new Vector3(tile * _bgGap, 0, 0);
        _sceneBg02.Transform.LocalPosition = new Vector3((tile + 1) * _bgGap, 0, 0);
    }
}
