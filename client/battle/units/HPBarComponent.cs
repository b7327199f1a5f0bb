using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The bar over a unit's head. What is asked of it before it has loaded shows as soon as it has.</summary>
public sealed class HPBarComponent(Combat unit)
{
    private const string hpBarKey = "Battle/CommonHPBar", bossBarKey = "Battle/BossHPBar";

    /// <summary>Common enemies come by the dozen, and their bars must not hide them.</summary>
    private const float CrowdSize = 0.68f;

    private static readonly Vector2 _bossBarSize = new(1.56f, 0.24f);

    /// <summary>A boss's bar steps aside for the main screen's entrances, but never so far that it would leave him.</summary>
    private const float FurthestAside = 0.6f;

    private AssetHandle<GameObject>? _loader;
    private GameObject? hpBarGO;
    private HPBar? hpBarScript;
    private bool isShow;
    private float hpPercent = 1, _scale, _aside;
    private string hpStr = "";

    private bool IsBoss => unit is { unitType: UnitTypes.Enemy, IsBoss: true };

    /// <summary>What a boss's bar covers of the world; other bars lie behind the numbers.</summary>
    public Box? Cover
    {
        get
        {
            if (!IsBoss || !IsInSight || !hpBarGO.Exists()) return null;
            Vector3 at = hpBarGO.Transform.Position;
            return new Box(at.X - _bossBarSize.X / 2, at.Y, _bossBarSize.X, _bossBarSize.Y);
        }
    }

    public void LoadHPBar()
    {
        ReleaseHPBar();
        _loader = Assets.Instantiate(IsBoss ? bossBarKey : hpBarKey);
        _loader.Completed += ResLoaded;
    }

    private void ResLoaded(AssetHandle<GameObject> handle)
    {
        if (!handle.Result.Exists())
        {
            LogUtil.Error("Instantiate hp from addressabe failed");
            return;
        }
        hpBarGO = handle.Result;
        hpBarScript = hpBarGO.GetComponent<HPBar>();
        if (unit.unitType == UnitTypes.Hero) hpBarScript?.BelongToHero();
        Fill(atOnce: true);
        // Unseen until it hangs on its owner.
        hpBarGO.SetActive(false);
        SetHPBarRoot();
    }

    public void ShowHPBar(bool isShow)
    {
        this.isShow = isShow;
        if (_scale != 0) hpBarScript?.ShowHPBar(IsInSight);
    }

    private bool IsInSight => isShow && _aside <= FurthestAside;

    public void SetCommonHPPercent(float percent, bool isInit)
    {
        hpPercent = percent;
        Fill(isInit);
    }

    public void SetBossHPPercent(string hpStr, float percent, bool isInit)
    {
        this.hpStr = hpStr;
        SetCommonHPPercent(percent, isInit);
    }

    private void Fill(bool atOnce)
    {
        if (IsBoss) hpBarScript?.SetBossHPPercent(hpStr, hpPercent, atOnce);
        else hpBarScript?.SetCommonHPPercent(hpPercent, atOnce);
    }

    public void Visualize()
    {
        SetHPBarRoot();
        if (_scale != 0 && IsBoss && GameRules.Camera is { } camera) StepAside(camera.Entrances);
    }

    /// <summary>Whoever walks in from the right has no bar until he has left the entrances behind.</summary>
    private void StepAside(Box entrances)
    {
        float right = unit.GetPosition().X + Place.X + _bossBarSize.X / 2;
        float aside = Place.Y + _bossBarSize.Y > entrances.Y ? MathF.Max(0, right - entrances.X) : 0;
        if (aside == _aside) return;
        _aside = aside;
        Transform bar = hpBarGO!.Transform;
        bar.LocalPosition = bar.LocalPosition with { X = (Place.X - aside) / _scale };
        hpBarScript?.ShowHPBar(IsInSight);
    }

    public void Deactive() => ReleaseHPBar();

    /// <summary>Hangs the bar on the model as soon as both are there. It keeps its size, however large its owner becomes.</summary>
    private void SetHPBarRoot()
    {
        if (!hpBarGO.Exists() || unit.GetModelGo() is not { } model || model.Transform.LocalScale.X == _scale) return;
        bool isNew = _scale == 0;
        _scale = model.Transform.LocalScale.X;
        Transform bar = hpBarGO.Transform;
        if (isNew) bar.SetParent(model.Transform, keepWorldPosition: false);
        bool isCommon = unit is { unitType: UnitTypes.Enemy, IsBoss: false };
        bar.LocalScale = new Vector3((isCommon ? CrowdSize * MathF.Min(unit.DrawnScale, 1) : 1) / _scale);
        bar.LocalPosition = new Vector3(Place / _scale, unit.unitType == UnitTypes.Hero ? -0.01f : 0);
        _aside = 0;
        if (isNew) hpBarGO.SetActive(isShow);
    }

    /// <summary>Seen from its owner's feet: over his head, and below the main screen.</summary>
    private Vector2 Place => new(unit.Top.X, MathF.Min(unit.Top.Y, CameraEntity.Ceiling - _bossBarSize.Y));

    private void ReleaseHPBar()
    {
        GameObject.Destroy(hpBarGO);
        hpBarGO = null;
        hpBarScript = null;
        _scale = 0;
        _loader?.Release();
        _loader = null;
    }
}
