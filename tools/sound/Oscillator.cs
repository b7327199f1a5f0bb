/*
 * Render sums one or more detuned voices into a single buffer, then applies drive, filters and the
 * volume envelope to the sum, in that order. AddVoice sends each voice to noise, to the plucked
 * string or to AddWave, which steps a phase from 0 to 1 once per cycle. The voices share one
 * random source, passed by reference so that each continues where the last one stopped. The same
 * layer, pitch, length and seed therefore give the same samples.
 */
namespace Kestrune.Sound;

/// <summary>Turns one <see cref="Layer"/> at one pitch into samples.</summary>
public static class Oscillator
{
    public const int SampleRate = 44100;

    // Pitch and filters move in steps this long (0.7 ms): too short to hear, and the curves stay cheap.
    private const int Block = 32;

    public static float[] Render(Layer layer, Curve pitch, float seconds, uint seed)
    {
        // With neither sustain nor release, the layer's own attack, hold and decay set the length
        // and the played length is ignored. Otherwise the note is held for the given seconds and
        // the release is added after it.
        bool ringsOut = layer.Sustain == 0 && layer.Release == 0;
        float gate = ringsOut ? layer.Attack + layer.Hold + layer.Decay : seconds;
        var samples = new float[(int)((gate + layer.Release) * SampleRate)];

        int voices = Math.Max(1, (int)layer.Voices.Count);
        var random = new Noise(seed);
        for (int voice = 0; voice < voices; voice++)
        {
            // Spreads the voices evenly from -Cents to +Cents: three voices with 10 cents get -10,
            // 0 and 10. A single voice stays in tune, which also avoids dividing by zero.
            float cents = voices == 1 ? 0 : layer.Voices.Cents * (2f * voice / (voices - 1) - 1);
            // Several voices that start in step would beat alike in every note.
            float phase = voices == 1 ? 0 : random.Next() * 0.5f + 0.5f;
            AddVoice(samples, layer, pitch, MathF.Pow(2, cents / 1200), phase, ref random);
        }

        // Voices out of step add up in power, so their sum grows with the square root of their
        // count. The volume is applied last, in Shape, so it does not change how hard the drive
        // bends the wave.
        float volume = layer.Volume / MathF.Sqrt(voices);
        if (layer.Drive > 0)
        {
            for (int i = 0; i < samples.Length; i++) samples[i] = MathF.Tanh(samples[i] * layer.Drive);
        }
        if (layer.Low != null) Filter.Apply(samples, Filter.Kind.Low, layer.Low, layer.Resonance);
        if (layer.High != null) Filter.Apply(samples, Filter.Kind.High, layer.High, layer.Resonance);
        if (layer.Band != null) Filter.Apply(samples, Filter.Kind.Band, layer.Band, layer.Resonance);
        // The envelope comes after drive and filters: the drive sees the full wave throughout, and
        // whatever the filters still ring with fades along with the note.
        Shape(samples, layer, gate, volume);
        return samples;
    }

    private static void AddVoice(float[] samples, Layer layer, Curve pitch, float detune, float phase, ref Noise random)
    {
        switch (layer.Wave)
        {
            case Wave.Noise:
                for (int i = 0; i < samples.Length; i++) samples[i] += random.Next();
                break;
            case Wave.Pluck:
                // The loop of a string has a fixed length, so pitch and ratio are read only at
                // time 0; later points of their curves have no effect here.
                PluckedString.Add(samples, pitch.At(0) * (layer.Ratio?.At(0) ?? 1) * detune, ref random);
                break;
            default:
                AddWave(samples, layer, pitch, detune, phase);
                break;
        }
    }

    private static void AddWave(float[] samples, Layer layer, Curve pitch, float detune, float phase)
    {
        float modulatorPhase = 0;
        for (int start = 0; start < samples.Length; start += Block)
        {
            float time = (float)start / SampleRate;
            float hertz = pitch.At(time) * (layer.Ratio?.At(time) ?? 1) * detune * Vibrato(layer, time);
            // At most 0.45 cycles per sample, which stays below half the sample rate and keeps the
            // two rounded zones in Corner from overlapping.
            float step = Math.Min(hertz / SampleRate, 0.45f);
            // Divided by a full turn because phases here count cycles, not radians. The depth
            // falls to about 5% (e^-3) after one decay time, so the tone starts bright and
            // mellows; the 0.01 s floor avoids dividing by zero.
            float depth = layer.Modulator.Depth / MathF.Tau * MathF.Exp(-3 * time / Math.Max(layer.Decay, 0.01f));
            int end = Math.Min(start + Block, samples.Length);
            for (int i = start; i < end; i++)
            {
                samples[i] += layer.Wave switch
                {
                    Wave.Sine when depth > 0 => Sine(phase + depth * Sine(modulatorPhase)),
                    Wave.Sine => Sine(phase),
                    Wave.Triangle => 1 - 4 * MathF.Abs(Wrap(phase + 0.25f) - 0.5f),
                    Wave.Saw => 2 * phase - 1 - Corner(phase, step),
                    _ => PulseAt(phase, step, layer.PulseWidth),
                };
                phase += step;
                if (phase >= 1) phase -= 1;
                modulatorPhase = Wrap(modulatorPhase + step * layer.Modulator.Ratio);
            }
        }
    }

    /// <summary>The factor on the pitch. A player leans into the vibrato once the note stands.</summary>
    private static float Vibrato(Layer layer, float time)
    {
        if (layer.Vibrato.Hertz <= 0) return 1;
        // No swing for the first 0.12 s, then it grows to its full width at 0.32 s.
        float swing = MathF.Sin(MathF.Tau * layer.Vibrato.Hertz * time) * Math.Clamp((time - 0.12f) * 5, 0, 1);
        return MathF.Pow(2, swing * layer.Vibrato.Cents / 1200);
    }

    private static void Shape(float[] samples, Layer layer, float gate, float volume)
    {
        for (int i = 0; i < samples.Length; i++)
        {
            float time = (float)i / SampleRate;
            // Past the gate the level stays frozen at what it was there, and the release scales it
            // down from that point. A note let go during its attack thus fades without a jump.
            float level = LevelAt(layer, Math.Min(time, gate));
            if (time > gate) level *= Fall((time - gate) / layer.Release);
            if (layer.Tremolo.Hertz > 0)
                level *= 1 - layer.Tremolo.Depth * (0.5f - 0.5f * MathF.Cos(MathF.Tau * layer.Tremolo.Hertz * time));
            samples[i] *= level * volume;
        }
    }

    /// <summary>
    /// Rises in a straight line to 1, holds, then falls towards the sustain level. With no attack
    /// the first test fails even at time 0, so the division by zero is not reached.
    /// </summary>
    private static float LevelAt(Layer layer, float time)
    {
        if (time < layer.Attack) return time / layer.Attack;
        time -= layer.Attack + layer.Hold;
        return time < 0 ? 1 : layer.Sustain + (1 - layer.Sustain) * Fall(time / layer.Decay);
    }

    /// <summary>Dies away as struck things do, from 1 at 0 to silence at 1.</summary>
    private static float Fall(float x) => x >= 1 ? 0 : (MathF.Exp(-5 * x) - 0.0067379f) / 0.9932621f;

    private static float Sine(float phase) => MathF.Sin(MathF.Tau * Wrap(phase));

    private static float Wrap(float phase) => phase - MathF.Floor(phase);

    private static float PulseAt(float phase, float step, float width)
    {
        // The phase counted from the falling edge: with a width of 0.25 it is 0 when phase is
        // 0.25. Corner can then round that edge like the rising one.
        float fall = Wrap(phase + 1 - width);
        // Less its mean, so that a narrow pulse does not push the loudspeaker to one side.
        return (phase < width ? 1 : -1) + Corner(phase, step) - Corner(fall, step) - (2 * width - 1);
    }

    /// <summary>Rounds the jump of saw and pulse over two samples: a hard jump adds whistling tones that belong to no note.</summary>
    private static float Corner(float phase, float step)
    {
        // Just after the jump the result runs from -1 to 0, and just before it from 0 to 1.
        // Subtracted from a saw, both sides meet at 0: -1 - (-1) after it and 1 - 1 before it.
        if (phase < step)
        {
            float x = phase / step;
            return x + x - x * x - 1;
        }
        if (phase > 1 - step)
        {
            float x = (phase - 1) / step;
            return x * x + x + x + 1;
        }
        return 0;
    }
}
