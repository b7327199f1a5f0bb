/*
 * Checks how many particles an effect holds over time, how playback speed, seed and restart act on
 * it, and that the effects among the templates end in time. Small effects are put together by New,
 * which applies the settings before the object is switched on; the others are read from templates.
 * Tests then move the loop on and look at Count, IsPlaying or the corners drawn. Whoever changes
 * the settings of an effect that is already on calls Particles.Restart before measuring.
 */
using System.Numerics;
using System.Xml.Linq;

namespace Kestrune.Tests.Engine;

public class ParticlesTests : SceneTest
{
    /// <summary>
    /// The object is off while the component is added and set up, so it starts with these settings
    /// and not with its defaults. A burst is therefore there as soon as New returns.
    /// </summary>
    private static Particles New(Action<Particles> settings)
    {
        var it = new GameObject("effect");
        it.SetActive(false);
        var particles = it.AddComponent<Particles>();
        settings(particles);
        it.SetActive(true);
        return particles;
    }

    [Fact]
    public void A_burst_is_there_at_once_ends_and_starts_afresh_when_shown_again()
    {
        Particles it = New(p => (p.Burst, p.Life) = (5, new Vector2(0.5f)));
        Assert.Equal(5, it.Count);
        Play(0.6f);
        Assert.False(it.IsPlaying);

        it.GameObject.SetActive(false);
        it.GameObject.SetActive(true);
        Assert.Equal(5, it.Count);
    }

    [Theory]
    [InlineData(0.01f)]
    [InlineData(0.033f)]
    [InlineData(0.1f)]
    public void Slow_frames_throw_as_many(float frame)
    {
        // Particles live for 9 seconds and the test lasts about 1.5, so none dies and Count is the
        // number thrown: 50 a second for one second.
        Particles it = New(p => (p.Rate, p.Duration, p.Life) = (50, 1, new Vector2(9)));
        for (float passed = 0; passed < 1.5f; passed += frame) MainLoop.StepUnseen(frame);
        Assert.InRange(it.Count, 45, 51);
    }

    [Fact]
    public void Bursts_still_come_after_two_weeks()
    {
        Particles it = New(p => (p.Burst, p.Every, p.Life) = (1, 1, new Vector2(1.5f)));
        // 14 days are 1,209,600 seconds; divided by a fixed step of 0.02 they make one step as
        // long as two weeks. A float of that size moves in eighths, so a step of 0.02 added to it
        // would be lost.
        it.Playback = (float)TimeSpan.FromDays(14).TotalSeconds / Time.FixedDeltaTime;
        Play(Time.FixedDeltaTime);
        it.Playback = 1;
        Play(5);
        // With a burst each second and a life of 1.5 seconds, one or two particles are alive at a
        // time.
        Assert.InRange(it.Count, 1, 2);
    }

    [Fact]
    public void Playback_reaches_the_children_and_shortens_their_life()
    {
        Particles it = New(p => (p.Burst, p.Life) = (1, new Vector2(1)));
        var child = new GameObject("child", it.Transform).AddComponent<Particles>();
        (child.Burst, child.Life) = (1, new Vector2(1));
        // At double speed a life of 1 lasts 0.5 seconds: both particles are there after 0.44 and
        // gone after 0.54. The child got its settings while it was already on, so the restart has
        // to come after them.
        Particles.SetPlayback(it.GameObject, 2);
        Particles.Restart(it.GameObject);
        Play(0.44f);
        Assert.Equal((1, 1), (it.Count, child.Count));
        Play(0.1f);
        Assert.Equal((0, 0), (it.Count, child.Count));
    }

    [Fact]
    public void The_same_seed_draws_the_same_sparks()
    {
        using var device = new SeeingDevice();
        Vector2[] first = Corners(7), second = Corners(7), other = Corners(8);
        Assert.NotEmpty(first);
        Assert.Equal(first, second);
        Assert.NotEqual(first, other);

        static Vector2[] Corners(ulong seed)
        {
            // Reset and seed come before anything is made, so what the effect draws by chance
            // starts from the same point in each call.
            MainLoop.Reset();
            Chance.Seed(seed);
            new GameObject("camera").AddComponent<Camera>().Transform.LocalPosition = new Vector3(0, 0, -10);
            Templates.Read("Effect/Prefab/common/FX_Hit_crit01").Instantiate();
            Play(0.1f);
            DrawList frame = SeeingDevice.Collect();
            // Four vertices make a quad, so this takes just what the frame has drawn; the copy can
            // be compared after later frames.
            return frame.Vertices.Take(frame.QuadCount * 4).Select(v => v.Position).ToArray();
        }
    }

    [Fact]
    public void A_running_effect_allocates_nothing()
    {
        // About 45 at a time: far from 64, where the effect would make room for more.
        New(p => (p.Rate, p.Life, p.Speed, p.Spread) = (150, new Vector2(0.2f, 0.4f), new Vector2(10, 90), 360));
        // A first second lets buffers grow and code get compiled before the counter is read.
        Play(1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Play(1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// Gives keys as Templates.Read wants them: relative to the folder, with forward slashes and
    /// without the four characters of ".xml". Ordinal sorting keeps the order the same under any
    /// culture.
    /// </summary>
    public static TheoryData<string> Effects()
    {
        string folder = Path.Combine(Templates.Folder, "Effect", "Prefab");
        return [.. Directory.GetFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Select(path => Path.GetRelativePath(Templates.Folder, path).Replace('\\', '/')[..^4])];
    }

    /// <summary>The seconds for which skills show their effects.</summary>
    private static readonly ILookup<string, float> _shownBySkills = Assets.ReadLabel("SkillLogic")
        .Where(document => document.Key.EndsWith(".xml"))
        .SelectMany(document => XDocument.Load(new MemoryStream(document.Bytes)).Descendants("EffectPrefab"))
        .ToLookup(key => key.Value, key => (float?)key.Parent!.Element("Duration") ?? 0);

    /// <summary>
    /// Whoever plays an effect gives it a second or two, unless a skill says; what is still flying then would vanish with a
    /// jerk.
    /// </summary>
    [Theory]
    [MemberData(nameof(Effects))]
    public void Every_effect_can_be_made_and_ends_in_time_unless_it_is_meant_to_stay(string key)
    {
        GameObject effect = Templates.Read(key).Instantiate();
        List<Particles> parts = effect.GetComponentsInChildren<Particles>();
        Assert.All(parts, part => Assert.NotEqual("", part.Picture));
        // Both ends of the range become the longest life, so chance can't hide a particle that
        // outlasts its effect.
        foreach (Particles part in parts) part.Life = new Vector2(MathF.Max(part.Life.X, part.Life.Y));
        Particles.Restart(effect);

        // The shortest time that a skill gives this effect, or 2 seconds if no skill names it; a
        // skill without a Duration counts as 0. One fixed step is added as leeway.
        Play(_shownBySkills[key].DefaultIfEmpty(2).Min() + Time.FixedDeltaTime);
        // Without a Duration above 0, a rate or a repeated burst goes on for ever. An effect
        // without particles counts as staying on both sides of the comparison, so it passes.
        bool stays = parts.Any(part => part.Duration <= 0 && (part.Rate > 0 || part.Every > 0)) || parts.Count == 0;
        Assert.Equal(stays, parts.Any(part => part.IsPlaying) || parts.Count == 0);
    }
}
