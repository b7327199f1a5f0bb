/*
 * Puts a recording keyboard in place of the host's and follows one text field from its first tap
 * to the end of input. The test raises the host's events itself and reads back which calls the
 * Inputs component made.
 */
namespace Kestrune.Tests.Client.UI;

public sealed class InputsTests : ClientTest, IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so this still holds the keyboard that
    /// is about to be replaced.
    /// </summary>
    private readonly IHostKeyboard _usual = Inputs.Keyboard;
    private readonly HostKeyboard _keyboard = new();

    public InputsTests() => Inputs.Keyboard = _keyboard;

    /// <summary>
    /// The keyboard is static and would otherwise stay replaced for later tests.
    /// </summary>
    public void Dispose() => Inputs.Keyboard = _usual;

    [Fact]
    public void The_hosts_keyboard_opens_with_the_field_writes_into_it_and_leaves_once()
    {
        GameObject box = Make("""<TextField name="code" with="InputField Inputs" />""");
        var field = box.GetComponent<InputField>()!;
        Play(0.1f);
        Tap(field);
        // The second tap finds the keyboard open and must not ask for it again.
        Tap(field);
        Assert.Equal(["open"], _keyboard.Calls);
        _keyboard.Write("GIFT");
        Assert.Equal("GIFT", field.Content);

        _keyboard.Finish();
        // Text that arrives after the end must not reach the field.
        _keyboard.Write("late");
        Assert.Equal(["open", "hide"], _keyboard.Calls);
        Assert.Equal("GIFT", field.Content);
    }

    private sealed class HostKeyboard : IHostKeyboard
    {
        public event Action<string>? Input, Confirm, Complete;

        public List<string> Calls { get; } = [];

        public void Show(string defaultValue, int maxLength, string confirmType) => Calls.Add("open");
        public void Hide() => Calls.Add("hide");

        public void Write(string text) => Input?.Invoke(text);

        /// <summary>A host reports both, one after the other.</summary>
        public void Finish()
        {
            Confirm?.Invoke("GIFT");
            Complete?.Invoke("GIFT");
        }
    }
}
