using Kestrune.Desktop;

namespace Kestrune.Tests.Desktop;

public class OptionsTests
{
    [Theory]
    [InlineData("", null)]
    [InlineData("", "ws://127.0.0.1:8001/kestrune")]  // ./serve, with the players of this machine
    [InlineData("", "ws://localhost:8001/kestrune")]
    [InlineData("127.0.0.1:9001", "ws://127.0.0.1:9001/kestrune")]
    [InlineData("example.org:8001", "wss://Example.org:8001/any")]
    [InlineData("127.0.0.1.example.org:8001", "ws://127.0.0.1.example.org:8001/kestrune")]
    public void A_server_elsewhere_is_told_apart(string name, string? server) =>
        Assert.Equal(name, Options.Parse(server == null ? [] : ["--server", server]).Elsewhere);
}
