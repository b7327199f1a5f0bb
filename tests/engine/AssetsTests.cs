/*
 * Tests when the loads of Assets report back. Completed is heard on a later frame, never within
 * the call that asks, and the tests count frames by playing multiples of 0.02 seconds. A missing
 * asset completes too, with Succeeded false, while a released handle stays silent.
 */
namespace Kestrune.Tests.Engine;

public class AssetsTests : SceneTest
{
    private const string Template = "Samples/EngineSample";

    [Fact]
    public void A_load_ends_on_a_later_frame_well_or_not()
    {
        var log = new List<string>();
        void Note<T>(AssetHandle<T> load) where T : class => log.Add($"{load.Key} {load.Succeeded}");
        Assets.LoadTemplate(Template).Completed += Note;
        Assets.LoadTemplate("no/such").Completed += Note;
        Assets.LoadBytes("no/such").Completed += Note;
        Assets.LoadLabel("NoSuchLabel").Completed += Note;
        Assert.Empty(log);
        Play(0.02f);
        // The log keeps the order of asking. A label that nothing bears is no failure.
        Assert.Equal([$"{Template} True", "no/such False", "no/such False", "NoSuchLabel True"], log);
    }

    [Fact]
    public void Who_has_gone_hears_nothing_and_leaves_nothing_behind()
    {
        bool heard = false;
        AssetHandle<GameObject> released = Assets.Instantiate(Template);
        released.Completed += _ => heard = true;
        released.Release();
        Play(0.04f);
        Assert.False(heard);

        GameObject parent = GameObject.NewRect("parent", Canvas.Transform);
        AssetHandle<GameObject> orphan = Assets.Instantiate(Template, parent.Transform);
        GameObject.Destroy(parent);
        // The parent lay under the canvas and was no root, so this count rises only if the copy is
        // made loose.
        int before = SceneTree.Roots.Count;
        Play(0.04f);
        Assert.True(orphan.IsDone);
        Assert.Null(orphan.Result);
        Assert.Equal(before, SceneTree.Roots.Count);
    }

    [Fact]
    public void What_a_callback_asks_for_waits_for_the_next_frame()
    {
        int depth = 0;
        void Again(AssetHandle<Template> load)
        {
            if (++depth < 3) Assets.LoadTemplate(Template).Completed += Again;
        }
        Assets.LoadTemplate(Template).Completed += Again;
        Play(0.02f);
        Assert.Equal(1, depth);
        Play(0.04f);
        // Two more frames bring the second and the third load, one each; the third asks for
        // nothing more.
        Assert.Equal(3, depth);
    }
}
