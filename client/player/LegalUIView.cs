/*
 * Two legal texts share one behaviour: each concrete view supplies just its resource key and
 * binding type, while LegalUIView<T> wires the buttons. Refusing quits the program through
 * GameSettingMgr; consenting shrinks the window.
 */
namespace Kestrune.Client;

public sealed class PrivacyClauseUIBingding : LegalUIBingding;
public sealed class UserRegistrationProtocolUIBingding : LegalUIBingding;

/// <summary>
/// Holds the fields that LegalUIView&lt;T&gt; reaches through its constraint on T, so a further
/// text needs only an empty subclass of this.
/// </summary>
public abstract class LegalUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public FlagButton RefuseBtn = null!;
    public FlagButton ConsentBtn = null!;
}

/// <summary>What the game does with the player's data.</summary>
public sealed class PrivacyClauseUIView : LegalUIView<PrivacyClauseUIBingding>
{
    protected override string _resKey => "UIAssets/Personal/PrivacyClauseUIView";
}

/// <summary>The user agreement.</summary>
public sealed class UserRegistrationProtocolUIView : LegalUIView<UserRegistrationProtocolUIBingding>
{
    protected override string _resKey => "UIAssets/Personal/UserRegistrationProtocolUIView";
}

/// <summary>A text to agree to. Who refuses leaves the game at once.</summary>
public abstract class LegalUIView<T> : BaseUI<T> where T : LegalUIBingding, new()
{
    protected override void AddEvent()
    {
        Listen(_uib.RefuseBtn.onClick, OnFlag);
        Listen(_uib.ConsentBtn.onClick, OnFlag);
    }

    protected override void Open(object[] args) => Grow(_uib.window);

    /// <summary>
    /// Serves both buttons, so the flag passed decides, not the button; an unknown flag does
    /// nothing.
    /// </summary>
    private void OnFlag(string flag, GameObject button)
    {
        if (flag == "Refuse") GameSettingMgr.Ins.ExitGame();
        else if (flag == "Consent") Shrink(_uib.window);
    }
}
