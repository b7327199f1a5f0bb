/*
 * Checks how sprites, letters and icons share a small number of textures, and how windows wait for
 * their pictures. A sprite asks for its place with Region, collecting a frame through SeeingDevice
 * brings the picture there, and the next Region tells where it lies. Asking also marks a sprite as
 * in use, so the tests control what may be thrown out by asking or not asking while time passes.
 * TextureCount on the shared device shows whether pages were reused or added.
 */
namespace Kestrune.Tests.Engine;

/// <summary>How pictures come to the device and leave it.</summary>
public sealed class PixelsTests : SceneTest, IDisposable
{
    private readonly SeeingDevice _device = new();

    public void Dispose() => _device.Dispose();

    [Fact]
    public void Places_that_nobody_sees_make_room_and_never_take_that_of_the_one_in_sight()
    {
        Sprite inSight = Sprites.Find("Scenes/Meadow/ground")!;
        TextureRegion kept = Show(inSight);

        List<Sprite> others = [.. Sprites.Library.KeysUnder("Scenes").Where(key => key.EndsWith("/far")).Select(key => Sprites.Find(key)!)];
        foreach (Sprite other in others)
        {
            Play(1);
            // Asking each round is what keeps this one in sight; its place must stay the same
            // while the others come and go.
            Assert.Equal(kept, inSight.Region(1));
            TextureRegion added = Show(other);
            // The same area on another texture is no conflict, so overlap counts only within one
            // texture.
            Assert.False(added.Texture == kept.Texture && AreaOf(added).Overlaps(AreaOf(kept)));
        }

        Assert.InRange(_device.TextureCount, 1, 5);
        // Nobody has asked for it since it was shown, so its place has gone to others. The
        // question is also a new request, which Show then fulfils.
        Assert.True(others[0].Region(1).IsEmpty, "the first should have left by now");
        Assert.False(Show(others[0]).IsEmpty);

        // A region holds two corners, a Box one corner and its size.
        static Box AreaOf(TextureRegion it) => new(it.U0, it.V0, it.U1 - it.U0, it.V1 - it.V0);
    }

    [Fact]
    public void Small_parts_that_are_seen_on_every_page_leave_a_backdrop_its_room()
    {
        List<Sprite> parts = ShowParts(300);
        Play(0.2f);
        // With the 300 from before this makes 405, which is five pages of 81.
        parts.AddRange(ShowParts(105));
        for (int frame = 0; frame < 5; frame++)
        {
            // One part in four is asked for in each frame, so parts in use are spread over the
            // pages and no page is idle as a whole.
            for (int i = 0; i < parts.Count; i += 4) parts[i].Region(1);
            Play(0.02f);
        }

        Assert.False(Show(Blank(720, 1560)).IsEmpty);
        Assert.InRange(_device.TextureCount, 1, 5);
    }

    [Fact]
    public void Letters_that_fill_their_pages_borrow_one_instead_of_making_it()
    {
        Textures.Reserve();
        Play(1);
        // Counted after the reserve has been made; from here on no texture may be added, only
        // reused.
        int made = _device.TextureCount;
        Show(Blank(720, 1560));
        // Just under four pages of 81, which stand idle when the letters begin to need room.
        ShowParts(320);
        Play(0.2f);

        using var letter = new SkiaSharp.SKBitmap(60, 60);
        while (Textures.PagesFilled < 4.2f)
        {
            Textures.Add(letter);
            // True only just after another tenth of a page has been filled, so the spare time
            // comes now and then and not after each letter.
            if (Textures.PagesFilled % 0.1f < 0.01f) Textures.PrepareInSpareTime();
        }
        Assert.Equal(made, _device.TextureCount);
        Assert.False(Show(Blank(720, 1560)).IsEmpty);
        Assert.Equal(made, _device.TextureCount);
    }

    [Fact]
    public void Letters_and_icons_of_all_sizes_leave_little_of_a_page_free_and_keep_apart()
    {
        var random = new Random(1);
        List<Box> taken = [];
        // Coordinates run from 0 to 1 over a page, so width times height is the share that a
        // picture takes. The sum grows after the body has run, when the list has its first entry.
        // Up to 80 percent must fit into one texture.
        for (double share = 0; share < 0.8; share += taken[^1].Width * taken[^1].Height)
        {
            using var picture = new SkiaSharp.SKBitmap(random.Next(10, 90), random.Next(10, 90));
            TextureRegion added = Textures.Add(picture);
            Assert.Equal(1, _device.TextureCount);
            taken.Add(new Box(added.U0, added.V0, added.U1 - added.U0, added.V1 - added.V0));
            Assert.DoesNotContain(taken.SkipLast(1), taken[^1].Overlaps);
        }
    }

    [Fact]
    public void The_next_page_is_there_before_the_last_is_full()
    {
        // A picture that another test has left on its way would count as work that comes first.
        SeeingDevice.Collect();
        using var picture = new SkiaSharp.SKBitmap(60, 60);
        int first = Textures.Add(picture).Texture;
        while (_device.TextureCount == 1)
        {
            Textures.Add(picture);
            Play(0.02f);
            Textures.PrepareInSpareTime();
        }
        // The second texture exists by now, yet the next picture still goes into the first: the
        // new page was made ahead of need.
        Assert.Equal(first, Textures.Add(picture).Texture);
    }

    [Fact]
    public void A_window_that_is_resized_again_and_again_takes_no_more_and_more_textures()
    {
        const string letters = "勇者无双天下";
        var text = GameObject.NewRect("text", Canvas.Transform).AddComponent<Text>();
        (text.Content, text.FontSize, text.Shrink) = (letters, 600, false);
        for (int width = 720; width < 760; width++)
        {
            Screen.Resize(width, width * 2);
            // One quad for each letter; fewer would mean that one found no room at this size.
            Assert.Equal(letters.Length, SeeingDevice.Collect().QuadCount);
        }
        Assert.InRange(_device.TextureCount, 1, 7);
    }

    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 1)]
    public void A_window_is_seen_when_it_is_whole_or_when_its_pictures_take_too_long(bool picturesCome, int quads)
    {
        GameObject window = Templates.Parse("""
            <View with="Curtain">
              <Image color="#ff0000" />
              <Image picture="UIAssets/Login/icon" />
            </View>
            """).Instantiate(Canvas.Transform);
        // Even the plain red image is held back while the icon beside it is missing.
        Assert.Equal(0, FrameRenderer.Collect().QuadCount);

        if (!picturesCome)
        {
            // One that is asked for in this frame can't be there yet.
            Play(0.5f);
            window.GetComponentsInChildren<Image>()[1].Picture = "Scenes/Meadow/near";
        }
        // SeeingDevice brings the pictures before it counts, so both images are drawn.
        // FrameRenderer alone leaves the new one missing, and after the half second the window
        // shows the red image without it.
        Assert.Equal(quads, (picturesCome ? SeeingDevice.Collect() : FrameRenderer.Collect()).QuadCount);
    }

    [Fact]
    public void A_part_that_comes_later_waits_until_it_is_whole_and_is_no_gap_in_its_window()
    {
        GameObject window = Templates.Parse("""
            <View with="Curtain">
              <Image color="#ff0000" />
              <Image name="reward" color="#00ff00" active="false"><Image picture="UIAssets/Login/icon" /></Image>
            </View>
            """).Instantiate(Canvas.Transform);
        // The reward is inactive, so its missing icon does not hold back the window.
        Assert.Equal(1, FrameRenderer.Collect().QuadCount);

        GameObject reward = window.Transform.Find("reward")!.GameObject;
        Curtain.Cover(reward);
        Play(0.5f);
        reward.SetActive(true);

        Assert.Equal(1, FrameRenderer.Collect().QuadCount);
        Assert.False(window.GetComponent<Curtain>()!.HasGaps);
        // The red image, the green one and the icon within it.
        Assert.Equal(3, SeeingDevice.Collect().QuadCount);
    }

    /// <summary>Too large to share a page with letters; 81 fill one of their own.</summary>
    private static List<Sprite> ShowParts(int count)
    {
        // Each part is a sprite of its own and so needs its own place, though all look the same.
        List<Sprite> parts = [.. Enumerable.Range(0, count).Select(_ => Blank(200, 200))];
        parts.ForEach(part => part.Region(1));
        SeeingDevice.Collect();
        return parts;
    }

    /// <summary>
    /// Draws nothing, as only the room it takes matters.
    /// </summary>
    private static Sprite Blank(float width, float height) => new(new Picture("blank", static _ => { }, width, height));

    /// <summary>
    /// The first Region asks, Collect brings the picture, and the second Region reads the place it
    /// got.
    /// </summary>
    private static TextureRegion Show(Sprite sprite)
    {
        sprite.Region(1);
        SeeingDevice.Collect();
        return sprite.Region(1);
    }
}
