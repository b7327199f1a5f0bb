namespace Kestrune.Client;

/// <summary>The on-screen keyboard of a mini-game host. Its events carry all that is written so far.</summary>
public interface IHostKeyboard
{
    event Action<string>? Input, Confirm, Complete;

    void Show(string defaultValue, int maxLength, string confirmType);
    void Hide();
}

/// <summary>Stands in where there are real keys: the field hears them by itself.</summary>
internal sealed class DesktopKeyboard : IHostKeyboard
{
    public event Action<string>? Input { add { } remove { } }
    public event Action<string>? Confirm { add { } remove { } }
    public event Action<string>? Complete { add { } remove { } }

    public void Show(string defaultValue, int maxLength, string confirmType) { }
    public void Hide() { }
}
