/*
 * Writes small XML templates into a temporary folder and checks how Templates reads, combines and
 * instantiates them. The constructor redirects the static Templates.Folder and stores two shared
 * templates: Frame, a widget with parameters and a slot, and Window, which uses it. Tests add
 * their own through Write, and Dispose restores the previous folder. Forget follows each change of
 * folder, so that templates already read do not carry over.
 */
namespace Kestrune.Tests.Engine;

public sealed class TemplateTests : SceneTest, IDisposable
{
    private readonly string _before = Templates.Folder;

    public TemplateTests()
    {
        // Non-ASCII letters and a literal %20 in the path would expose code that treats it as an
        // escaped URL.
        Templates.Folder = Directory.CreateTempSubdirectory("旅行%20templates").FullName;
        Templates.Forget();
        Write("Widgets/Frame", """
            <Panel w="{width|300}" h="200">
              <Text name="Title" text="{title|标题}" color="{tint}" />
              <Panel name="Body" slot="true" />
              <Panel name="Close" />
            </Panel>
            """);
        Write("Window", """<Frame title="窗口"><Text name="Note" text="空" /></Frame>""");
    }

    public void Dispose()
    {
        // Has to precede the next line, since Templates.Folder is what names the temporary folder.
        Directory.Delete(Templates.Folder, recursive: true);
        Templates.Folder = _before;
        Templates.Forget();
    }

    private static void Write(string key, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Templates.PathOf(key))!);
        File.WriteAllText(Templates.PathOf(key), text);
    }

    /// <summary>
    /// The value passes through two widgets, Around and then Marked. Left out or "false", it
    /// removes the Text; other text keeps it and becomes its content.
    /// </summary>
    [Theory]
    [InlineData("", false)]
    [InlineData("mark=\"false\"", false)]
    [InlineData("mark=\"新\"", true)]
    public void A_part_with_a_condition_exists_only_where_its_parameter_is_handed_down(string settings, bool exists)
    {
        Write("Widgets/Marked", """<Panel><Text if="{mark}" name="Mark" text="{mark}" /></Panel>""");
        Write("Widgets/Around", """<Panel><Marked mark="{mark}" /></Panel>""");
        GameObject it = Templates.Parse($"<Panel><Around {settings} /></Panel>").Instantiate(Canvas.Transform);
        Assert.Equal(exists, it.Transform.Find("Mark") != null);
    }

    [Fact]
    public void One_that_builds_on_another_states_only_what_differs()
    {
        // Shop builds on Window, which builds on Frame, so its Set entries reach parts from both:
        // Title and Close come from Frame, Note from Window.
        Write("Shop", """
            <View base="Window" width="500" layer="PopUp">
              <Set name="Title" text="商店" />
              <Set name="Close" active="false"><Text name="Gone" /></Set>
              <Set name="Note" text="开张" />
            </View>
            """);
        Template shop = Templates.Read("Shop");
        GameObject it = shop.Instantiate(Canvas.Transform);
        Text Words(string part) => it.Transform.Find(part)!.GetComponent<Text>()!;

        Assert.Equal("商店", Words("Title").Content);
        // Nobody hands down tint and it has no default, so the colour setting falls away and the
        // Text stays white.
        Assert.Equal(Color.White, Words("Title").Color);
        // Note sits under Body because Frame marks that panel as the slot for its user's children.
        Assert.Equal("开张", Words("Body/Note").Content);
        Assert.False(it.Transform.Find("Close")!.GameObject.ActiveSelf);
        Assert.Equal("PopUp", shop.Root.Extra["layer"]);

        // The one it builds on stays as it was.
        GameObject plain = Templates.Read("Window").Instantiate(Canvas.Transform);
        Assert.Equal("窗口", plain.Transform.Find("Title")!.GetComponent<Text>()!.Content);
        Assert.True(plain.Transform.Find("Close")!.GameObject.ActiveSelf);
    }

    [Theory]
    [InlineData("<Panel>\n<Txt /></Panel>", "Bad.xml:2  no component and no widget is called Txt")]
    [InlineData("<Panel>\n<Text colour=\"red\" /></Panel>", "Bad.xml:2  Text has no setting colour")]
    [InlineData("<Panel>\n\n<Text color=\"rot\" /></Panel>", "Bad.xml:3  color=\"rot\" is no Color")]
    [InlineData("<Panel at=\"nowhere\" />", "Bad.xml:1  at=\"nowhere\" is no place")]
    [InlineData("<Window>\n<Set name=\"Titel\" /></Window>", "no part Titel")]
    [InlineData("<Panel base=\"Missing\" />", "Bad.xml:1  no template Missing")]
    [InlineData("<Panel base=\"Bad\" />", "in a circle")]
    [InlineData("<Panel>\n<Text>", "Bad.xml:2")]
    public void A_fault_is_named_with_file_and_line(string text, string expected)
    {
        ExpectError(expected);
        // The Window tags in the test data are shorthand for a Panel based on Window, where a Set
        // can look for a part.
        Write("Bad", text.Replace("<Window>", "<Panel base=\"Window\">").Replace("</Window>", "</Panel>"));
        // The same fault surfaces in two ways: Read throws with the message, while Find returns
        // null.
        Assert.Contains(expected, Assert.Throws<TemplateException>(() => Templates.Read("Bad")).Message);
        Assert.Null(Templates.Find("Bad"));
    }

    [Fact]
    public void A_second_component_of_one_name_is_refused()
    {
        Assert.Throws<InvalidOperationException>(() => NodeTypes.Add(nameof(Image), typeof(Text)));
        // The refused call must leave the earlier registration in place.
        Assert.Equal(typeof(Image), NodeTypes.FindComponent(nameof(Image)));
    }
}
