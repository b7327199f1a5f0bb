using System.Globalization;
using System.Numerics;

namespace Kestrune.Client;

/// <summary>One of the attributes that coins buy. The whole card is the button; holding it goes on buying.</summary>
public sealed class AttrItem : UIParts
{
    private const string MaxCost = "MAX";
    private const float Swell = 1.2f, SwellSeconds = 0.05f, UnlockFlashSeconds = 0.8f;

    private static readonly ButtonAnim _press = new(new Vector2(0.96f), Ease.Linear, 0.06f);
    private static readonly Color _priceOutline = new(0x1f, 0x54, 0x24);

    private BigInteger upCost;
    private string unlockBaseAttrKey = "";
    private int unlockBaseAttrLevel;
    private float lightTimer;
    private Tween? _beckoning;

    /// <summary>Shown briefly after a level-up.</summary>
    public GameObject lightGo = null!;

    public Text level = null!, attrName = null!, attrValue = null!, upCostName = null!, upCostValue = null!;
    public Text lockName = null!, lockTips = null!;
    public GameObject costRoot = null!, maxRoot = null!, lockRoot = null!;

    /// <summary>Bobs while the next level can be paid.</summary>
    public GameObject canBuy = null!;

    /// <summary>Fly from the icon when a level was bought.</summary>
    public GameObject sparks = null!;

    /// <summary>The whole card.</summary>
    public AnimatedButtonEx levelUpBtn => GetComponent<AnimatedButtonEx>()!;

    public int AttrId { get; private set; }
    public string AttrKey { get; private set; } = "";
    public PlayerAttrsView? attrsView { get; private set; }

    public bool isMax { get; private set; }
    public bool isLock { get; private set; }

    /// <summary>Another attribute whose level opens this row, empty for none.</summary>
    public string UnlockKey => unlockBaseAttrKey;

    public void InitItem(PlayerAttrsView panel, string attrKey)
    {
        attrsView = panel;
        AttrKey = attrKey;
        AttrId = AttributeDescConfigTable.Ins.GetAttrIdByKeyName(attrKey);
        attrName.Content = lockName.Content = AttrUtil.AttrName(AttrId);
        levelUpBtn.down = _press;
        levelUpBtn.EnableLongPress = true;
        levelUpBtn.onClick.AddListener(OnClickLevelUp);
        levelUpBtn.onLongPress.AddListener(OnLongPressLevelUp);
        EventDispatcher.AddEventListener(EventID.ROLE_REFRESH, OnPlayerInfoUpdate);
        if (InitConfigTable.Ins.GetAttrUnlock(attrKey) is not { } unlock) return;
        isLock = true;
        (unlockBaseAttrKey, unlockBaseAttrLevel) = unlock;
        lockTips.Content = $"{AttributeDescConfigTable.Ins.GetAttrCNNameByKeyName(unlockBaseAttrKey)}达到Lv.{unlockBaseAttrLevel}时解锁";
    }

    protected override void OnDestroy() => EventDispatcher.RemoveEventListener(EventID.ROLE_REFRESH, OnPlayerInfoUpdate);

    // ---- What it shows

    public void SetAttrValue(string value) => attrValue.Content = value;

    public void SetAttrValue(int newLevel, string value, string nextCost)
    {
        level.Content = $"Lv.{newLevel}";
        SetAttrValue(value);
        isMax = nextCost == MaxCost;
        if (!isMax)
        {
            _ = BigInteger.TryParse(nextCost, CultureInfo.InvariantCulture, out upCost);
            upCostValue.Content = AttrUtil.Short(upCost);
        }
        costRoot.SetActive(!isMax);
        maxRoot.SetActive(isMax);
        // Asked anew each time: the next player to log in finds the same row.
        if (unlockBaseAttrKey.Length > 0) CheckLock();
        OnPlayerInfoUpdate();
        if (isMax) attrsView?.SortItem();
    }

    public void CheckLock()
    {
        isLock = PlayerMgr.Ins.GetAttrLevelByAttrKey(unlockBaseAttrKey) < unlockBaseAttrLevel;
        lockRoot.SetActive(isLock);
    }

    /// <summary>The attribute that this row waits for has grown.</summary>
    public void OnLockLevelUp(int newLevel)
    {
        if (!isLock || newLevel < unlockBaseAttrLevel) return;
        isLock = false;
        lockRoot.SetActive(false);
        LightGoActive(UnlockFlashSeconds);
        SoundMgr.Ins.PlayByAudioId(SoundId.Unlock);
        OnPlayerInfoUpdate();
        attrsView?.SortItem();
    }

    public void OnPlayerInfoUpdate()
    {
        bool enough = PlayerMgr.Ins.GetCoinCountBigInt() >= upCost;
        PriceTag.Paint(upCostName, enough, _priceOutline);
        PriceTag.Paint(upCostValue, enough, _priceOutline);
        costRoot.Transform.ShowGroundUsable(enough);
        canBuy.SetActive(enough && !isMax && !isLock);
        Beckon(enough && AttrKey == "attack" && PlayerMgr.Ins.GetAttrLevelByAttrKey(AttrKey) == 1);
    }

    /// <summary>The price swells and sinks until the attack was raised for the first time: a new player sees what to tap.</summary>
    private void Beckon(bool wanted)
    {
        if (wanted == (_beckoning != null)) return;
        _beckoning?.Kill();
        costRoot.Transform.LocalScale = Vector3.One;
        _beckoning = wanted ? Tween.Scale(costRoot.Transform, 1.1f, 0.4f).Ease(Ease.InOutSine).Loop(yoyo: true).Unscaled() : null;
    }

    /// <summary>The card lights up and its value swells.</summary>
    public void LightGoActive(float seconds)
    {
        lightGo.SetActive(true);
        lightTimer = seconds;
        sparks.SetActive(true);
        Particles.Restart(sparks);
        Transform value = attrValue.Transform;
        Tween.KillAll(value);
        value.LocalScale = Vector3.One;
        Tween.Sequence().Append(Tween.Scale(value, Swell, SwellSeconds).Ease(Ease.OutBack))
            .Append(Tween.Scale(value, 1, SwellSeconds).Ease(Ease.OutBack)).Unscaled();
    }

    protected override void Update()
    {
        if (lightTimer <= 0) return;
        lightTimer -= Time.DeltaTime;
        if (lightTimer <= 0) lightGo.SetActive(false);
    }

    // ---- Buying

    public void OnClickLevelUp(string flag) => OnLongPressLevelUp(flag, null);

    public void OnLongPressLevelUp(string flag, GameObject? button)
    {
        if (isMax) return;
        if (isLock) Asking.Tell(lockTips.Content);
        else if (PlayerMgr.Ins.GetCoinCountBigInt() >= upCost) PlayerMgr.Ins.ReqPlayerUpAttr(AttrKey);
        else TellTooDear(button != null);
    }

    /// <summary>A hold that runs out of coins ends, and what it brought is told before what it lacks.</summary>
    private void TellTooDear(bool isHold)
    {
        if (isHold) PlayerAttrsView.EndHold();
        if (!isHold || UIRoot.GetSingleUI<FlyTipsUIView>() == null) Asking.Tell("金币不足");
    }
}
