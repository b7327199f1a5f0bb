/*
 * Checks that hostile or broken content of a notice can't hang the client, fill its memory or make
 * it read what it shouldn't. Texts go through the notice view and the rich text parser, pictures
 * through Picture.FromPixels, and addresses through Http.GetOutside. Fetch turns the callback
 * style of the Http methods into a plain return value, and Answer is a tiny web server on this
 * machine for it to ask.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Kestrune.Tests.Client.Net;

/// <summary>The notice comes from whoever runs the server, before the player has tapped anything.</summary>
public class NoticeTests : ClientTest
{
    /// <summary>A picture of one pixel; its size stands behind the first six bytes.</summary>
    private static readonly byte[] Pixel = Convert.FromHexString("47494638396101000100800000000000FFFFFF2C00000000010001000002024401003B");

    [Theory]
    [InlineData("<")]
    [InlineData("<b><color=#123456>")]
    [InlineData("长")]
    public void An_endless_text_ends(string part)
    {
        NoticeUIView view = UIRoot.ShowUI<NoticeUIView>();
        Play(0.5f);
        // The middle case has 18 characters, which makes a text of 7.2 million.
        Part<NoticeItem>(view, "noticeItem").ShowNotice("公告", "", string.Concat(Enumerable.Repeat(part, 400_000)), "");
        Play(0.5f);
        // The lower bound matters too: the text is cut down, not dropped.
        Assert.InRange(TextOf("noticeTxt").Length, 1, 20_000);
        // Looking for a closing bracket anew from each of four million openings would take about
        // eight trillion steps, so this ends in time only if the parser avoids that.
        Assert.InRange(RichText.Parse(new string('<', 4_000_000), default).Count, 1, 1);
    }

    [Fact]
    public void An_enormous_picture_in_a_few_bytes_is_none()
    {
        Assert.NotNull(Picture.FromPixels("small", Pixel));
        // A copy, so the shared Pixel stays intact. Indexes 7 and 9 lie within the size, so the
        // picture claims to be far larger while its data stays as short as before.
        byte[] enormous = [.. Pixel];
        (enormous[7], enormous[9]) = (50, 50);
        Assert.Null(Picture.FromPixels("enormous", enormous));
        Assert.Null(Picture.FromPixels("none", [1, 2, 3]));
    }

    [Fact]
    public void An_address_that_names_a_file_is_none()
    {
        // The file exists, so a null answer can't be put down to a missing file. It is asked for
        // as a file URI and as a bare path.
        string file = Path.GetTempFileName();
        Assert.Null(Fetch(Http.GetOutside, new Uri(file).AbsoluteUri));
        Assert.Null(Fetch(Http.GetOutside, file));
        File.Delete(file);
    }

    [Theory]
    [InlineData("127.0.0.1")]
    [InlineData("localhost")]
    public void No_address_that_a_server_names_leads_to_this_machine(string host)
    {
        // Port 0 lets the system choose a free one, which is read back from LocalEndpoint for the
        // address.
        using var web = new TcpListener(IPAddress.Loopback, 0);
        web.Start();
        _ = Answer(web);
        string address = $"http://{host}:{((IPEndPoint)web.LocalEndpoint).Port}/";

        // Get reaches the server, which proves that it answers; the null from GetOutside is
        // therefore a refusal and not a dead address.
        Assert.Equal("secret"u8.ToArray(), Fetch(Http.Get, address));
        Assert.Null(Fetch(Http.GetOutside, address));
    }

    private static byte[]? Fetch(Action<string, Action<byte[]?>> get, string address)
    {
        byte[]? body = [];
        // A flag of its own is needed because null is a valid answer. The callback may come during
        // a played frame, while the limit of one minute runs on the real clock.
        bool isThere = false;
        get(address, answer => (body, isThere) = (answer, true));
        for (long start = Stopwatch.GetTimestamp(); !isThere; Thread.Sleep(1))
        {
            Assert.True(Stopwatch.GetElapsedTime(start) < TimeSpan.FromMinutes(1), "no answer");
            Play(0.1f);
        }
        return body;
    }

    private static async Task Answer(TcpListener web)
    {
        while (true)
        {
            using TcpClient client = await web.AcceptTcpClientAsync();
            NetworkStream stream = client.GetStream();
            // Zero bytes mean that the client closed without asking, so nothing is written. The
            // announced length of 6 is that of the word "secret".
            if (await stream.ReadAsync(new byte[4096]) > 0)
                await stream.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 6\r\nConnection: close\r\n\r\nsecret"u8.ToArray());
        }
    }
}
