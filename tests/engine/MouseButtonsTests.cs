using System.Numerics;

namespace Kestrune.Tests.Engine;

public class MouseButtonsTests
{
    /// <summary>
    /// Somebody clicks now here, now there, in frames of any length. The library knows only how the button stands at the end of
    /// each, and the ear hears of a stroke up to <paramref name="delay"/> seconds late. A finger on a touch screen may stay longer, and
    /// some desktops keep it to themselves for <paramref name="kept"/> seconds, in case it makes a gesture.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.02)]
    [InlineData(0.2)]
    [InlineData(0, 0.15)]
    [InlineData(0.2, 0.15)]
    public void Each_click_arrives_once_and_in_its_place(double delay, double kept = 0)
    {
        var chance = new Random(1);
        for (int round = 0; round < 500; round++)
        {
            var mouse = new MouseButtons();
            List<MouseButtons.Stroke> made = Clicks(chance, count: 25, longest: 0.14 + 3 * kept), read = [];
            var heard = new Queue<(MouseButtons.Stroke Stroke, double Time)>(
                made.Select(it => (it, it.Time + chance.NextDouble() * delay)));
            bool wasDown = false;
            for (double now = 0; now < made[^1].Time + 1;)
            {
                now += chance.NextDouble() * (chance.Next(5) == 0 ? 1.2 : 0.05);
                while (heard.TryPeek(out var next) && next.Time <= now) mouse.Hear(heard.Dequeue().Stroke);
                MouseButtons.Stroke last = made.FindLast(it => it.Time <= now);
                bool isDown = last.IsPress && last.Time + kept <= now, before = wasDown;
                read.AddRange(mouse.Read(now, (button, isPress) => button == 0 && isDown != before && isDown == isPress));
                wasDown = isDown;
            }
            Assert.Equal(made.Count, read.Count);
            if (delay == 0) Assert.Equal(made, read);
        }
    }

    private static List<MouseButtons.Stroke> Clicks(Random chance, int count, double longest)
    {
        List<MouseButtons.Stroke> made = [];
        double time = 0.1;
        for (int i = 0; i < count; i++)
        {
            var at = new Vector2(chance.Next(2) * 100, 0);
            made.Add(new(0, IsPress: true, at, time += 0.04 + chance.NextDouble() * 0.2));
            made.Add(new(0, IsPress: false, at, time += 0.04 + chance.NextDouble() * (longest - 0.04)));
        }
        return made;
    }

    /// <summary>As on other systems, or with a finger on the screen. One letter a frame: p pressed, r let go.</summary>
    [Fact]
    public void What_is_never_heard_is_taken_from_the_library()
    {
        var mouse = new MouseButtons();
        double now = 0;
        string read = string.Concat("-p-r--pr-".Select(told =>
            string.Concat(mouse.Read(now += 0.016, (button, isPress) => button == 0 && told == (isPress ? 'p' : 'r'))
                .Select(stroke => stroke.At != null ? '?' : stroke.IsPress ? 'p' : 'r'))));
        Assert.Equal("prpr", read);
    }

    [Fact]
    public void A_frame_without_a_stroke_allocates_nothing()
    {
        var mouse = new MouseButtons();
        mouse.Hear(new(0, IsPress: true, default(Vector2), Time: 0));
        double now = 0;
        for (int frame = 0; frame < 10; frame++) Read();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int frame = 0; frame < 100; frame++) Read();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Read() => mouse.Read(now += 0.016, static (_, _) => false);
    }
}
