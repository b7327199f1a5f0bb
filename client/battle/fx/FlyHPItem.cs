using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>One number that rises and fades. Its object is loaded once and serves number after number.</summary>
public sealed class FlyHPItem
{
    private const string FlyHPItemKey = "Battle/FlyHPItem";
    private const float FlyTime = 2, Rise = 0.5f;

    private static readonly Color FlyHPColor = Color.White, FlyHPCritColor = new(255, 0, 0);
    private static readonly Color _plainLine = new(0x3a, 0x23, 0x38), _critLine = new(0xff, 0xf3, 0xc4), _hurtLine = new(0xb3, 0x32, 0x2f);

    /// <summary>Numbers that follow each other take turns beside each other, or nobody could read them.</summary>
    private static readonly Vector2[] _lanes = [new(0, 0), new(0.28f, 0.05f), new(-0.28f, 0.02f), new(0.14f, 0.17f), new(-0.14f, 0.15f)];
    private static int _lane;

    private AssetHandle<GameObject>? _loader;
    private GameObject? _object;
    private Label? damageText;
    private float FlyTimer;
    private Vector3 curPos, targetPos;
    private BigInteger damage;
    private bool isCrit, _isOurs;

    public bool IsFlying => FlyTimer > 0;

    /// <param name="isOurs">One of the player's own party was hurt: a smaller number with a red line around it.</param>
    public void Show(Vector3 startPos, BigInteger damage, bool isCrit, bool isOurs)
    {
        (this.damage, this.isCrit, _isOurs) = (damage, isCrit, isOurs);
        // Giants carry their numbers before them, below their bars.
        curPos = startPos with { Y = MathF.Min(startPos.Y, CameraEntity.Ceiling - Rise - 0.5f) };
        targetPos = curPos + new Vector3(Sideways(), Rise, 0);
        FlyTimer = FlyTime;
        if (_object.Exists()) Fly();
        else Load();
    }

    /// <summary>Every frame, whatever the speed of the battle.</summary>
    public void Visualize() => FlyTimer -= Time.DeltaTime;

    public void Deactive()
    {
        FlyTimer = 0;
        if (!_object.Exists()) return;
        // What is left of the flight would move the next number.
        StopTweens();
        _object.SetActive(false);
    }

    private static float Sideways() => Chance.Looks.Range(-0.1f, 0.1f);

    /// <summary>A load that failed is tried again with the next number.</summary>
    private void Load()
    {
        if (_loader is { IsDone: false }) return;
        Transform? root = FlyHPManager.flyHPItemRoot;
        _loader = Assets.Instantiate(FlyHPItemKey, root);
        _loader.Completed += handle =>
        {
            if (!handle.Result.Exists())
            {
                // Whoever leaves the fight takes its numbers along.
                if (root.Exists()) LogUtil.Error($"Instantiate {FlyHPItemKey} from addressabe failed");
                return;
            }
            _object = handle.Result;
            damageText = _object.GetComponentInChildren<Label>(includeInactive: true);
            if (IsFlying) Fly();
            else _object.SetActive(false);
        };
    }

    private void StopTweens()
    {
        Tween.KillAll(_object!);
        if (damageText != null) Tween.KillAll(damageText);
    }

    private void Fly()
    {
        if (damageText == null) return;
        Transform trans = _object!.Transform;
        damageText.Content = AttrUtil.ConverBigAttrToDisplay(damage, 1, 10);
        damageText.Color = isCrit ? FlyHPCritColor : FlyHPColor;
        damageText.OutlineColor = isCrit ? _critLine : _isOurs ? _hurtLine : _plainLine;
        damageText.FontSize = isCrit ? 30 : _isOurs ? 18 : 21;
        // Long numbers need more room.
        damageText.Transform.LocalPosition = new Vector3(_lanes[_lane++ % _lanes.Length] * Math.Clamp(damageText.Content.Length / 2f, 1, 2), 0);
        trans.LocalPosition = curPos;
        trans.LocalScale = Vector3.One;
        _object.SetActive(true);
        if (isCrit) Pop(trans, damageText);
        else FloatUp(trans, damageText);
    }

    private void FloatUp(Transform trans, Label text) =>
        Tween.Move(trans, Flat(targetPos), 0.35f).Ease(Ease.OutCirc).OnComplete(() =>
        {
            Tween.Move(trans, Flat(targetPos) + new Vector2(0, 0.2f), 1).Ease(Ease.InOutQuad);
            Tween.Alpha(text, 0, 1).Ease(Ease.InOutQuad);
        });

    private void Pop(Transform trans, Label text)
    {
        trans.LocalPosition = curPos + new Vector3(Sideways(), 0.25f, 0);
        Tween.Scale(trans, 1.3f, 0.2f).Ease(Ease.OutExpo).OnComplete(() =>
        {
            Tween.Scale(trans, 1, 0.15f).Ease(Ease.OutExpo);
            Tween.Move(trans, Flat(targetPos) + new Vector2(0, 0.1f), 0.8f).Ease(Ease.InOutQuad)
                .OnComplete(() => Tween.Alpha(text, 0, 0.4f).Ease(Ease.OutCirc));
        });
    }

    private static Vector2 Flat(Vector3 at) => new(at.X, at.Y);
}
