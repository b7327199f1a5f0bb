/*
 * Turns a text score into timed notes, in two passes. The first goes through the file line by line
 * and only collects the piece's settings, the parts, the bars of each section and the order. The
 * second looks up each section named in the order and plays it: it parses chords and notes and
 * appends them to the score. The order may therefore stand before its sections, while a part must
 * be declared before its bars. Faults take their place from the line number, which both passes
 * keep up to date.
 */
namespace Kestrune.Sound;

/// <summary>Reads a score: the piece, its parts, its sections bar by bar, and the order in which the sections are played.</summary>
public sealed class ScoreReader
{
    /// <summary>The bars of each part; <see cref="Own"/> names the parts that were not taken over from another section.</summary>
    private sealed record Section(Dictionary<string, (int Line, string[] Bars)> Tracks, HashSet<string> Own);

    private readonly string _file;
    private readonly IReadOnlyDictionary<string, Patch> _instruments;
    private readonly Dictionary<string, Score.Part> _parts = [];
    private readonly Dictionary<string, Section> _sections = [];
    private Score? _score;
    private Section? _section;
    private (int Line, string[] Names) _order = (0, []);
    /// <summary>
    /// Counts up while the file is read; Play sets it back to the line a track came from, so that a
    /// fault found late still points there.
    /// </summary>
    private int _line;
    private int _beatsPerBar = 4;

    private ScoreReader(string file, IReadOnlyDictionary<string, Patch> instruments) => (_file, _instruments) = (file, instruments);

    public static Score Read(string file, IReadOnlyDictionary<string, Patch> instruments) => new ScoreReader(file, instruments).Read();

    private Score Read()
    {
        foreach (string text in File.ReadLines(_file))
        {
            _line++;
            ReadLine(SourceText.WithoutComment(text));
        }
        if (_score == null || _order.Names.Length == 0) throw Error("a score wants a 'piece' and an 'order' line");
        foreach (string name in _order.Names)
        {
            Section section = _sections.GetValueOrDefault(name)
                ?? throw new SourceError(_file, _order.Line, $"there is no section '{name}'");
            Play(_score, section);
        }
        return _score;
    }

    private void ReadLine(string line)
    {
        string[] words = SourceText.Words(line);
        switch (words.FirstOrDefault())
        {
            case null: break;
            case "piece": _score = ReadPiece(new Settings(_file, _line, words.Skip(1))); break;
            case "part": ReadPart(words); break;
            case "section": _section = ReadSection(words); break;
            case "order": _order = (_line, words[1..]); break;
            default: AddBars(words[0], line[words[0].Length..]); break;
        }
    }

    private Score ReadPiece(Settings settings)
    {
        _beatsPerBar = (int)settings.Number("beats", 4);
        var score = new Score
        {
            SecondsPerBeat = 60 / settings.Number("tempo", 100),
            Swing = settings.Number("swing", 0),
            Loudness = settings.Number("loudness", -16),
            Room = settings.Number("room", 1.2f),
            Loops = settings.Text("ends") == null,
        };
        // Comes last: each setting that is read is taken out of the list, and whatever is left
        // counts as unknown.
        settings.End();
        return score;
    }

    private void ReadPart(string[] words)
    {
        if (words.Length < 3) throw Error("a part wants a name and an instrument");
        if (!_instruments.TryGetValue(words[2], out Patch? patch)) throw Error($"there is no instrument '{words[2]}'");
        var settings = new Settings(_file, _line, words.Skip(3));
        string floorName = settings.Text("from") ?? "C4";
        if (!Pitch.TryParseNote(floorName, out int floor)) throw Error($"'{floorName}' is not a note");
        // A second line for the same name replaces the first, even for bars already read, because
        // parts are looked up by name when played. The strum is written in milliseconds and kept
        // in seconds.
        _parts[words[1]] = new Score.Part(
            patch,
            settings.Number("volume", 1),
            settings.Number("pan", 0),
            settings.Number("room", 0.15f),
            settings.Number("wide", 0) > 0,
            floor,
            settings.Number("strum", 0) / 1000);
        settings.End();
    }

    private Section ReadSection(string[] words)
    {
        if (words is not ([_, _] or [_, _, "like", _])) throw Error("a section is 'section NAME' or 'section NAME like OTHER'");
        var section = new Section([], []);
        if (words.Length == 4)
        {
            if (!_sections.TryGetValue(words[3], out Section? model)) throw Error($"there is no section '{words[3]}'");
            // The table is copied, so new bars here leave the model as it was. Own starts empty,
            // so that a part's first line in this section replaces the model's bars.
            section = new Section(new(model.Tracks), []);
        }
        if (!_sections.TryAdd(words[1], section)) throw Error($"there are two sections '{words[1]}'");
        return section;
    }

    /// <summary>A second line of the same part goes on where the first ended; one that a model section gave is replaced.</summary>
    private void AddBars(string part, string text)
    {
        Section section = _section ?? throw Error($"'{part}' stands before the first section");
        if (part != "chords" && !_parts.ContainsKey(part)) throw Error($"there is no part '{part}'");
        // "a | b" gives two bars; a stroke at either end would leave an empty one, which is
        // refused. Each track thus has at least one bar with at least one word, which the
        // divisions in Play and PlayTrack need.
        string[] bars = text.Split('|').Select(bar => bar.Trim()).ToArray();
        if (bars.Any(bar => bar == "")) throw Error("there is an empty bar");
        section.Tracks[part] = (_line, section.Own.Add(part) ? bars : [.. section.Tracks[part].Bars, .. bars]);
    }

    private void Play(Score score, Section section)
    {
        if (!section.Tracks.TryGetValue("chords", out var harmony)) throw Error("a section lacks its chords");
        _line = harmony.Line;
        Chord[][] chords = [.. harmony.Bars.Select(ReadChords)];
        foreach ((string name, (int line, string[] bars)) in section.Tracks)
        {
            if (name == "chords") continue;
            _line = line;
            // Eight bars of chords take a track of 1, 2, 4 or 8 bars, which repeats; three would
            // break off in the middle.
            if (chords.Length % bars.Length != 0)
                throw Error($"{bars.Length} bars of {name} do not fit into {chords.Length} bars of chords");
            PlayTrack(score, _parts[name], bars, chords);
        }
        // Moves on after all tracks are in, so that they start on the same beat: four bars of 4
        // beats put the next section 16 beats later.
        score.Beats += chords.Length * _beatsPerBar;
    }

    private Chord[] ReadChords(string bar) =>
        [.. SourceText.Words(bar).Select(name => Chord.Parse(name) ?? throw Error($"'{name}' is not a chord"))];

    private void PlayTrack(Score score, Score.Part part, string[] bars, Chord[][] chords)
    {
        // The notes from held onwards are those of the last word, which a "-" lengthens, also
        // across bars. At the start and after a "." there are none, so a "-" then just lets time
        // pass.
        int first = score.Notes.Count, held = first;
        for (int bar = 0; bar < chords.Length; bar++)
        {
            string[] words = SourceText.Words(bars[bar % bars.Length]);
            float beats = (float)_beatsPerBar / words.Length;
            for (int i = 0; i < words.Length; i++)
            {
                if (words[i] == "-")
                {
                    for (int k = held; k < score.Notes.Count; k++)
                        score.Notes[k] = score.Notes[k] with { Beats = score.Notes[k].Beats + beats };
                    continue;
                }
                held = score.Notes.Count;
                if (words[i] == ".") continue;
                // Chords share the bar evenly, as words do: with 2 chords and 8 words, words 0 to
                // 3 get the first and 4 to 7 the second.
                Chord chord = chords[bar][i * chords[bar].Length / words.Length];
                // The mark at the end counts for the whole word, so "C4+E4!" makes both notes
                // loud.
                float strength = words[i][^1] switch { '!' => 1.3f, '?' => 0.6f, _ => 1 };
                // Players lean on the beat; without it music ticks like a clock.
                if (i * beats % 1 != 0) strength *= 0.86f;
                foreach (int? pitch in words[i].TrimEnd('!', '?').Split('+').SelectMany(word => PitchesOf(word, chord, part.Floor)))
                {
                    float delay = (score.Notes.Count - held) * part.Strum;
                    score.Notes.Add(new Score.Note(part, pitch, score.Beats + bar * _beatsPerBar + i * beats, beats, strength, delay));
                }
            }
        }
    }

    private IEnumerable<int?> PitchesOf(string word, Chord chord, int floor)
    {
        if (Pitch.TryParseNote(word, out int note)) return [note];
        if (word == "x") return [null];
        if (word == "*") return chord.Upwards(floor).Select(pitch => (int?)pitch);
        if (word == "0") return [Chord.Above(chord.Bass, floor)];
        if (int.TryParse(word, out int step) && step > 0) return [chord.Step(step, floor)];
        if (word.Length == 1 && word[0] is >= 'a' and <= 'i')
        {
            int[] tones = chord.Upwards(floor);
            // Letters climb the chord's tones and go on an octave higher: with three tones, "d" is
            // index 3, the first tone plus 12.
            int index = word[0] - 'a';
            return [tones[index % tones.Length] + 12 * (index / tones.Length)];
        }
        throw Error($"'{word}' is not a note");
    }

    private SourceError Error(string fault) => new(_file, _line, fault);
}
