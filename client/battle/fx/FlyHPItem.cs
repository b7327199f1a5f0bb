using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>One number that rises and fades. Its object is loaded once and serves number after number.</summary>
public sealed class FlyHPItem
{
    private const string FlyHPItemKey = "Battle/FlyHPItem";
    private const float FlyTime = 2;

    private static readonly Color FlyHPColor = Color.White, FlyHPCritColor = new(255, 0, 0), Plum = new(0x3a, 0x23, 0x38);

    // Red belongs to critical hits alone; the party's own wounds are small and have a blue line around them.
    // Red alone is lost on dark places and its cream line on light ones, so a dark edge goes around both.
    private static readonly Style _plain = new(FlyHPColor, Plum, 16, Edge: 0.7f);
    private static readonly Style _crit = new(FlyHPCritColor, new(0xff, 0xf0, 0xb0), 17, Edge: 1.3f);
    private static readonly Style _wound = new(FlyHPColor, new(0x2f, 0x4f, 0xc8), 14);

    /// <summary>Room for one character, in font sizes.</summary>
    private static readonly Vector2 _letter = new(0.64f, 0.95f);

    private AssetHandle<GameObject>? _loader;
    private GameObject? _object;
    private Label? damageText;
    private float FlyTimer;
    private string _text = "";
    private Style _style = _plain;

    public bool IsFlying => FlyTimer > 0;
    public float Age => FlyTime - FlyTimer;
    public bool IsOurs { get; private set; }

    /// <summary>Seen from <see cref="FlyHPManager.flyHPItemRoot"/>.</summary>
    public FlyHPPath Path { get; private set; }

    /// <summary>Takes what it is to show, and answers with the way it would fly if it were alone.</summary>
    /// <param name="isOurs">One of the player's own party was hurt.</param>
    public FlyHPPath Prepare(Vector2 startPos, BigInteger damage, bool isCrit, bool isOurs)
    {
        _text = AttrUtil.Short(damage);
        IsOurs = isOurs;
        _style = isCrit ? _crit : isOurs ? _wound : _plain;
        Vector2 size = _letter * new Vector2(_text.Length + 0.5f, 1) * _style.FontSize / SpriteRenderer.PictureUnits;
        return new FlyHPPath(startPos, Chance.Looks.Range(-0.1f, 0.1f), size, isCrit);
    }

    public void Show(FlyHPPath path)
    {
        Path = path;
        FlyTimer = FlyTime;
        if (_object.Exists()) Appear();
        else Load();
    }

    /// <summary>Every frame, whatever the speed of the battle.</summary>
    public void Visualize()
    {
        FlyTimer -= Time.DeltaTime;
        if (IsFlying) Pose();
    }

    public void Deactive()
    {
        FlyTimer = 0;
        if (_object.Exists()) _object.SetActive(false);
    }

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
            if (IsFlying) Appear();
            else _object.SetActive(false);
        };
    }

    private void Appear()
    {
        if (damageText == null) return;
        (damageText.Content, damageText.OutlineColor, damageText.FontSize) = (_text, _style.Line, _style.FontSize);
        damageText.Edge = _style.Edge;
        Pose();
        _object!.SetActive(true);
    }

    private void Pose()
    {
        if (!_object.Exists() || damageText == null) return;
        _object.Transform.LocalPosition = new Vector3(Path.PositionAt(Age), 0);
        _object.Transform.LocalScale = new Vector3(Path.ScaleAt(Age));
        damageText.Color = _style.Colour.WithAlpha(Path.AlphaAt(Age));
    }

    private sealed record Style(Color Colour, Color Line, float FontSize, float Edge = 0);
}
