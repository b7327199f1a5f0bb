/*
 * Turns an XML element into keyed tracks per joint and samples them into joint states at a given
 * time. The constructor resolves joint and face names to indices once, so sampling only walks the
 * channels. Sampled states are relative to the rig's pose; Figure.Place combines them with joint
 * offsets and stances.
 */
using System.Xml.Linq;

namespace Kestrune.Engine;

/// <summary>Key-framed movement of a rig's joints. Knows nothing of the figure that wears the rig.</summary>
public sealed class FigureAnimation
{
    /// <summary>
    /// A null track leaves that property at its rest value.
    /// </summary>
    private readonly record struct Channel(
        int Joint, KeyTrack? Turn, KeyTrack? Move, KeyTrack? Stretch, KeyTrack? Alpha, (float Time, int Face)[]? Faces);

    private readonly Channel[] _channels;

    /// <summary>
    /// Animations named in "mixes" must already be in the rig's Animations, since their channels
    /// are taken over here.
    /// </summary>
    internal FigureAnimation(XElement element, Rig rig)
    {
        Name = (string)element.Attribute("name")!;
        _channels = element.Elements().Select(track =>
        {
            string joint = (string)track.Attribute("joint")!;
            int index = rig.IndexOf(joint);
            if (index < 0) throw new FormatException($"{Name}: no joint '{joint}'");
            return new Channel(index, Track("turn"), Track("move"), Track("stretch"), Track("alpha"), Faces(track));

            KeyTrack? Track(string name) => (string?)track.Attribute(name) is { } text ? new KeyTrack(text) : null;
        }).ToArray();

        // "mixes" borrows the joints that this animation leaves alone, the first named animation coming first.
        foreach (string other in ((string?)element.Attribute("mixes"))?.Split(' ') ?? [])
            _channels = [.. _channels, .. rig.Animations[other]._channels.Where(c => _channels.All(own => own.Joint != c.Joint))];

        // Length and contact are never borrowed: mixed-in channels keep their own key times.
        Length = (float)element.Attribute("length")!;
        Contact = (float?)element.Attribute("contact") ?? 0;
    }

    public string Name { get; }

    /// <summary>Seconds at speed 1.</summary>
    public float Length { get; }

    /// <summary>The second at which an attack meets its target, or lets its bullet go.</summary>
    public float Contact { get; }

    /// <summary>
    /// Overwrites the whole span, which must reach every joint index in the channels. Time is
    /// neither wrapped nor clamped here.
    /// </summary>
    internal void Sample(float time, Span<JointState> joints)
    {
        joints.Fill(JointState.Rest);
        foreach (Channel channel in _channels)
        {
            ref JointState joint = ref joints[channel.Joint];
            if (channel.Turn != null) joint.Turn = channel.Turn.At(time);
            if (channel.Move != null) joint.Move.X = channel.Move.At(time, out joint.Move.Y);
            if (channel.Stretch != null) joint.Stretch.X = channel.Stretch.At(time, out joint.Stretch.Y);
            if (channel.Alpha != null) joint.Alpha = channel.Alpha.At(time);
            if (channel.Faces == null) continue;
            // The last entry already begun wins, so starts must ascend: with 0, 0.2 and 0.5, time
            // 0.3 gives the second face.
            foreach ((float start, int face) in channel.Faces)
                if (start <= time) joint.Face = face;
        }
    }

    /// <summary>
    /// Reads words such as "0.2:name", seconds before the colon, and keeps their written order.
    /// </summary>
    private static (float, int)[]? Faces(XElement track) =>
        ((string?)track.Attribute("face"))?.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word =>
        {
            int colon = word.IndexOf(':');
            int face = Array.IndexOf(Rig.Faces, word[(colon + 1)..]);
            if (face < 0) throw new FormatException($"'{word}' names no face");
            return (float.Parse(word[..colon], System.Globalization.CultureInfo.InvariantCulture), face);
        }).ToArray();
}
