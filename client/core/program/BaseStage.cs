namespace Kestrune.Client;

/// <summary>Loads a stage's scene under a fade, then lets the stage set itself up.</summary>
public abstract class BaseStage : IStage
{
    private const double LongestCover = 2;

    private bool _exited;

    protected GameObject? sceneRoot;

    /// <summary>Key of the scene; empty for a stage that is only views.</summary>
    protected abstract string _resKey { get; }

    public virtual string Name() => _resKey;
    protected virtual void Init() { }
    protected abstract void AddEvent();
    protected abstract void RemoveEvent();
    protected virtual void OnUpdate() { }
    protected virtual void OnExit() { }
    protected virtual void OnFixedUpdate() { }

    public void Enter()
    {
        if (_resKey.Length == 0)
        {
            Init();
            AddEvent();
            return;
        }
        UIRoot.ShowUI<LoadingFadeUIView>();
        LoadScene();
    }

    private void LoadScene() => Assets.Instantiate(_resKey).Completed += handle =>
    {
        if (_exited)
        {
            // The player left while the scene was loading; building the fight now would put it under the login screen.
            GameObject.Destroy(handle.Result);
            UIRoot.CloseSingleUI<LoadingFadeUIView>(true);
            return;
        }
        if (!handle.Succeeded)
        {
            LogUtil.Error($"{_resKey} Instantiate failed");
            UIRoot.CloseSingleUI<LoadingFadeUIView>(true);
            UIRoot.ShowTipsBox("提示", "场景加载失败，请重试", OkBoxType.OK, Retry, null, okText: "重试");
            return;
        }
        LogUtil.Debug($"{_resKey} Instantiate completed");
        sceneRoot = handle.Result!;
        sceneRoot.Transform.LocalPosition = default;
        Init();
        AddEvent();
        MainLoop.StartRoutine(Uncover());
    };

    /// <summary>Shows the stage when its pictures are drawn. A few that take long may follow.</summary>
    private static IEnumerator<Wait> Uncover()
    {
        // The first frame asks for them.
        yield return Wait.Frame;
        yield return Wait.Frame;
        for (double end = Time.UnscaledNow + LongestCover; Sprites.Pending > 0 && Time.UnscaledNow < end;) yield return Wait.Frame;
        UIRoot.CloseSingleUI<LoadingFadeUIView>(true);
    }

    private void Retry()
    {
        if (_exited) return;
        Templates.Forget();
        UIRoot.ShowUI<LoadingFadeUIView>();
        LoadScene();
    }

    public void Update() => OnUpdate();
    public void FixedUpdate() => OnFixedUpdate();

    public void Exit()
    {
        _exited = true;
        RemoveEvent();
        OnExit();
    }
}
