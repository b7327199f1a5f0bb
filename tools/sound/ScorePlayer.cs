/*
 * Mixes every note into three buffers: dry left, dry right and one shared feed for the room. The
 * room's echoes are added to both sides at the end, and a looping piece has its tail folded onto
 * its beginning. Play then sets the loudness of the result, and trims it unless it loops, since a
 * loop must keep its exact length. Each player serves one Mix, because the buffers are filled in
 * place.
 */
namespace Kestrune.Sound;

/// <summary>Plays a score into a left and a right channel.</summary>
public sealed class ScorePlayer
{
    private const int Tail = 5 * Oscillator.SampleRate;

    private readonly Score _score;
    /// <summary>
    /// Rendered notes by patch, pitch, length in samples and seed. Repeats share the same array, so
    /// it must only be read, never changed.
    /// </summary>
    private readonly Dictionary<(Patch, int?, int, uint), float[]> _notes = [];
    private readonly float[] _left, _right, _room;
    private readonly int _length;

    private ScorePlayer(Score score)
    {
        _score = score;
        _length = (int)(score.Beats * score.SecondsPerBeat * Oscillator.SampleRate);
        _left = new float[_length + Tail];
        _right = new float[_length + Tail];
        _room = new float[_length + Tail];
    }

    public static float[][] Play(Score score)
    {
        float[][] channels = Mix(score);
        Master.Level(score.Loudness - Loudness.Mean(channels), channels);
        return score.Loops ? channels : Master.Trim(channels);
    }

    /// <summary>The piece as its parts' volumes have it, before it is brought to the wanted loudness.</summary>
    public static float[][] Mix(Score score) => new ScorePlayer(score).Mix();

    private float[][] Mix()
    {
        uint count = 0;
        foreach (Score.Note note in _score.Notes) Add(note, count++);

        (float[] left, float[] right) = new Reverb(_score.Room).Render(_room);
        return [Finish(_left, left), Finish(_right, right)];
    }

    private void Add(Score.Note note, uint count)
    {
        // The delay moves only the start; the length comes from the swung beats alone.
        int start = (int)((SecondsAt(note.Beat) + note.Delay) * Oscillator.SampleRate);
        // A breath before the next note keeps repeated notes apart.
        int length = (int)((SecondsAt(note.Beat + note.Beats) - SecondsAt(note.Beat)) * 0.96f * Oscillator.SampleRate);
        // The same drum stroke four times in a row sounds like a machine.
        uint seed = note.Pitch == null ? count % 4 * 2 : 0;

        // Pan -1 gives angle 0, all left; 0 gives a quarter of pi, about 0.71 on each side; 1 is
        // all right. The squares of both shares add up to 1, so the power stays equal across the
        // range.
        float volume = note.Part.Volume * note.Strength, angle = (note.Part.Pan + 1) * MathF.PI / 4;
        // A wide part renders the right side with the next seed, so the sides differ where chance
        // plays a role. Drum seeds are 0, 2, 4 or 6, which leaves the odd ones free for this.
        float[] left = Render(note, length, seed), right = note.Part.Wide ? Render(note, length, seed + 1) : left;
        Add(left, _left, start, volume * MathF.Cos(angle));
        Add(right, _right, start, volume * MathF.Sin(angle));
        Add(left, _room, start, volume * note.Part.Room);
    }

    private float[] Render(Score.Note note, int length, uint seed)
    {
        var key = (note.Part.Patch, note.Pitch, length, seed);
        if (_notes.TryGetValue(key, out float[]? samples)) return samples;
        Curve? pitch = note.Pitch is { } number ? new Curve((0, Pitch.ToHertz(number))) : null;
        // Sixteen apart per pitch, so the seeds of neighbouring notes do not meet: the part before
        // it is at most 8.
        return _notes[key] = note.Part.Patch.Render(pitch, (float)length / Oscillator.SampleRate, seed + 1 + (uint)(note.Pitch ?? 0) * 16);
    }

    private static void Add(float[] source, float[] target, int start, float volume)
    {
        // Whatever reaches beyond the tail is cut off. A start past the end makes the count
        // negative, and nothing is added.
        int count = Math.Min(source.Length, target.Length - start);
        for (int i = 0; i < count; i++) target[start + i] += volume * source[i];
    }

    private float SecondsAt(float beat)
    {
        float whole = MathF.Floor(beat), part = beat - whole;
        // Stretches the first half of the beat and squeezes the second, so whole beats stay in
        // place. With a swing of 0.1, 0.25 becomes 0.3, 0.5 becomes 0.6 and 0.75 becomes 0.8.
        part = part < 0.5f ? part * (1 + 2 * _score.Swing) : part + _score.Swing * 2 * (1 - part);
        return (whole + part) * _score.SecondsPerBeat;
    }

    private float[] Finish(float[] dry, float[] echoes)
    {
        for (int i = 0; i < dry.Length; i++) dry[i] += echoes[i];
        // Runs before the folding, while the tail is still attached, so that the filter's own
        // ringing is carried over the seam too.
        Filter.Apply(dry, Filter.Kind.High, new Curve((0, 28)), 0.7f);
        if (!_score.Loops) return dry;

        // What still rings at the end rings on over the beginning: the loop has no seam.
        for (int i = 0; i < Tail; i++) dry[i % _length] += dry[_length + i];
        // The remainder lets a piece shorter than the tail wrap several times: with 2 seconds, the
        // 5 second tail goes round two and a half times.
        return dry[.._length];
    }
}
