/*
 * Turns a text file into patches, one line at a time. A bracketed line opens a patch, and the
 * lines after it add layers or phrases to the latest one. Each line gets its own Settings, which
 * hold file and line for error messages. ReadEffects uses the same reading and then also refuses
 * patches that need a pitch from outside.
 */
namespace Kestrune.Sound;

/// <summary>Reads patches: a "[name] setting=value" line opens one, each further line is a wave or another patch with settings.</summary>
public static class PatchReader
{
    /// <summary>Effects play by themselves, so each of their tones must know its pitch.</summary>
    public static List<Patch> ReadEffects(string file, IReadOnlyDictionary<string, Patch> instruments)
    {
        List<Patch> effects = Read(file, instruments);
        foreach (Patch effect in effects)
        {
            // WantsPitch also looks into the patches that phrases play, so a missing pitch deep
            // inside an instrument is reported at the effect that uses it.
            if (effect.WantsPitch) throw new SourceError(file, effect.Line, $"a tone of [{effect.Name}] lacks its pitch");
        }
        return effects;
    }

    public static List<Patch> Read(string file, IReadOnlyDictionary<string, Patch> instruments)
    {
        var patches = new List<Patch>();
        int line = 0;
        foreach (string text in File.ReadLines(file))
        {
            line++;
            string[] words = SourceText.Words(SourceText.WithoutComment(text));
            if (words.Length == 0) continue;
            var settings = new Settings(file, line, words.Skip(1));
            if (words[0].StartsWith('['))
            {
                patches.Add(Open(words[0], line, settings));
                // The new patch is already in the list, so it is left out of the search; otherwise
                // it would always match itself.
                if (patches.SkipLast(1).Any(patch => patch.Name == patches[^1].Name))
                    throw settings.Error($"there are two {words[0]}");
            }
            else if (patches.Count == 0) throw settings.Error("a [name] must come first");
            else AddLine(patches[^1], words[0], settings, instruments);
            settings.End();
        }
        // Only the end of the file shows whether a patch stayed empty, as any later line might
        // still have filled it. Patch.Render would fail on it, having no sound to take the longest
        // of.
        if (patches.Find(patch => patch.Layers.Count + patch.Phrases.Count == 0) is { } silent)
            throw new SourceError(file, silent.Line, $"[{silent.Name}] is silent");
        return patches;
    }

    private static Patch Open(string word, int line, Settings settings)
    {
        // Three characters are the least that hold a name: "[]" is refused like a missing bracket.
        if (!word.EndsWith(']') || word.Length < 3) throw settings.Error($"'{word}' lacks its ]");
        return new Patch(word[1..^1], line)
        {
            Loudness = settings.Number("loudness", -20),
            Room = settings.Number("room", 0),
        };
    }

    private static void AddLine(Patch patch, string word, Settings settings, IReadOnlyDictionary<string, Patch> instruments)
    {
        // Enum.TryParse also accepts numbers, so "2" would pass as Saw without the digit test.
        // Waves are tried first: an instrument called "saw" cannot be reached from here.
        if (Enum.TryParse(word, ignoreCase: true, out Wave wave) && !char.IsAsciiDigit(word[0]))
        {
            patch.Layers.Add(Layer.Read(wave, settings));
            return;
        }
        // Only the given instruments are searched, not the patches read so far from this file.
        if (!instruments.TryGetValue(word, out Patch? instrument)) throw settings.Error($"'{word}' is neither a wave nor an instrument");
        patch.Phrases.Add(new Phrase(
            instrument,
            settings.Curves("pitch"),
            Rhythm.Read(settings),
            settings.Number("length", 200) / 1000,
            settings.Number("volume", 1)));
    }
}
