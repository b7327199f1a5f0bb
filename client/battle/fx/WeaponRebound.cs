using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// The worn weapon bounces off what it has struck: its flight alone is too short to be seen. There is only one, so that a hail of
/// shots does not fill the air with them.
/// </summary>
public sealed class WeaponRebound
{
    private const string Template = "Effect/Prefab/common/FX_Weapon_rebound";

    /// <summary>As long as the template's keys.</summary>
    private const float Seconds = 0.8f;

    private AssetHandle<GameObject>? _model;
    private float _left;

    public void Show(Vector2 pos)
    {
        _model ??= Assets.Instantiate(Template, ParticleManager.particleRoot);
        if (_left > 0 || _model.Result is not { } model) return;
        _left = Seconds;
        model.Transform.LocalPosition = new Vector3(pos, 0);
        model.SetActive(true);
    }

    public void Visualize()
    {
        _left -= Time.DeltaTime;
        if (_left <= 0) _model?.Result?.SetActive(false);
    }

    public void Deactive()
    {
        GameObject.Destroy(_model?.Result);
        _model?.Release();
        _model = null;
    }
}
