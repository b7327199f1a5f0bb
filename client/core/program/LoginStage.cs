/*
 * The empty scene key makes BaseStage.Enter call Init at once, without fade or scene load, so the
 * stage consists of the login view, which OnExit closes again.
 */
namespace Kestrune.Client;

/// <summary>The login screen and nothing else.</summary>
public sealed class LoginStage : BaseStage
{
    protected override string _resKey => "";
    public override string Name() => "LoginStage";

    protected override void Init()
    {
        UIRoot.CloseSingleUI([nameof(GuideUIView), nameof(GlobalItemTipUIView)], loadingToo: true);
        UIRoot.ShowUI<LoginUIView>();
    }

    protected override void AddEvent() { }
    protected override void RemoveEvent() { }

    protected override void OnExit() => UIRoot.CloseSingleUI<LoginUIView>(true);
}
