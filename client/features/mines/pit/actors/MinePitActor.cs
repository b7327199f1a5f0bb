using System.Numerics;

namespace Kestrune.Client;

/// <summary>A short scene over the pit, hidden while it does not play.</summary>
public abstract class MinePitActor : UIParts
{
    public GameObject _effect = null!;

    private Sequence? _scene;

    /// <summary>Shows the actor and gives the time line to fill. A scene that still plays is cut off.</summary>
    protected Sequence Begin(Vector3 at, int sound, Action? done = null)
    {
        _scene?.Kill();
        Transform.Position = at;
        _effect.SetActive(false);
        GameObject.SetActive(true);
        SoundMgr.Ins.PlayByAudioId(sound);
        _scene = Tween.Sequence();
        _scene.Link(this).OnComplete(() =>
        {
            GameObject.SetActive(false);
            done?.Invoke();
        });
        return _scene;
    }

    /// <summary>Starts one of the miner's animations from its first frame, and answers with its length in seconds.</summary>
    protected static float Act(FigureImage miner, string animation)
    {
        miner.Player!.Restart(animation);
        return miner.Player.Figure.Animations[animation].Length;
    }

    /// <summary>For a second the miner tumbles up from where he is, and then down out of the picture.</summary>
    /// <param name="fallsAfter">Seconds; the fall may begin before the rise is over.</param>
    protected static void ParabolaMonster(Sequence scene, float start, Transform miner, float height, float fallsAfter)
    {
        const float rise = 0.4f, fall = 0.6f, floor = -700;
        miner.GameObject.SetActive(false);
        scene.InsertCall(start, () => miner.GameObject.SetActive(true))
            .Insert(start, Tween.RotateBy(miner, -1080, rise + fall).Ease(Ease.Linear))
            .Insert(start, Tween.MoveY(miner, height, rise).Ease(Ease.OutCirc))
            .Insert(start + fallsAfter, Tween.MoveY(miner, floor, fall).Ease(Ease.InCirc));
    }
}
