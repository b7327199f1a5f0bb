using System.Numerics;

namespace Kestrune.Client;

/// <summary>A burst of small icons that jump out of a place and fly to another. Idle ones wait for the next burst.</summary>
public abstract class FlyIcons : Component
{
    protected const int _coinId = ItemConfigTable.COIN, _diamonId = ItemConfigTable.DIAMOND;

    private const int _maxCount = 50;
    private const string _resKey = "UICoreRes/FlyIcon/FlyIcon";

    /// <summary>How far an icon jumps aside before it leaves.</summary>
    private const float Jump = 60;

    private const float ShakeStrength = 10, JumpSeconds = 0.2f;

    private readonly Queue<IconImage> _iconPool = new();

    protected virtual float IconScale => 1;
    protected virtual Action PlayFlySound => static () => SoundMgr.Ins.PlayByAudioId(SoundId.Fly);

    /// <summary>The one of this kind; made anew when the last one went with its view.</summary>
    protected static T Get<T>(ref T? ins, UILayer layer) where T : FlyIcons, new()
    {
        if (ins.Exists()) return ins;
        ins = GameObject.NewRect(typeof(T).Name, UIRoot.GetLayer(layer)).AddComponent<T>();
        return ins;
    }

    protected void Start(Action<IconImage> dress, Vector2 start, Vector2 end, int count, Action? done)
    {
        Sequence flight = Tween.Sequence();
        var icons = new List<IconImage>();
        for (int i = 0; i < count; i++)
        {
            IconImage icon = GetFlyIcon();
            dress(icon);
            icons.Add(icon);
            AddFlight(flight, icon.Transform, start, end);
        }
        flight.Link(this).OnComplete(() =>
        {
            foreach (IconImage icon in icons) EnqueuePool(icon);
            done?.Invoke();
        });
    }

    /// <summary>One icon trembles, jumps aside and flies, each for a time of its own.</summary>
    private void AddFlight(Sequence flight, Transform icon, Vector2 start, Vector2 end)
    {
        icon.LocalScale = new Vector3(IconScale);
        icon.Position = new Vector3(start, 0);
        float shaking = Chance.Looks.Range(0.1f, 0.4f), flying = Chance.Looks.Range(0.7f, 1f);
        Vector2 aside = start + Jump * new Vector2(Chance.Looks.Range(-1f, 1f), Chance.Looks.Range(-1f, 1f));
        flight.Insert(0, Tween.Shake(icon, ShakeStrength, shaking));
        flight.InsertCall(shaking, PlayFlySound);
        flight.Insert(shaking, Tween.MoveInWorld(icon, new Vector3(aside, 0), JumpSeconds));
        flight.Insert(shaking + JumpSeconds, Tween.MoveInWorld(icon, new Vector3(end, 0), flying).Ease(Ease.OutSine));
    }

    private IconImage GetFlyIcon()
    {
        if (!_iconPool.TryDequeue(out IconImage? icon))
            icon = Templates.Find(_resKey)!.Instantiate(Transform).GetComponent<IconImage>()!;
        icon.GameObject.SetActive(true);
        return icon;
    }

    private void EnqueuePool(IconImage icon)
    {
        if (_iconPool.Count >= _maxCount)
        {
            GameObject.Destroy(icon.GameObject);
            return;
        }
        icon.GameObject.SetActive(false);
        _iconPool.Enqueue(icon);
    }

    protected static Action<IconImage> PictureOf(int itemId) => icon => ItemFace.ShowIcon(icon, itemId);
}
