/*
 * Writes the header of an uncompressed WAV file and then the samples, one from each channel in
 * turn.
 */
namespace Kestrune.Sound;

/// <summary>Writes 16-bit WAV files of one or two channels.</summary>
public static class Wav
{
    public static void Write(string path, params float[][] channels)
    {
        // The first channel sets the length, so the others must have at least as many samples.
        int frames = channels[0].Length, bytes = frames * channels.Length * 2;
        using var writer = new BinaryWriter(File.Create(path));
        writer.Write("RIFF"u8);
        writer.Write(36 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)channels.Length);
        writer.Write(Oscillator.SampleRate);
        writer.Write(Oscillator.SampleRate * channels.Length * 2);
        writer.Write((short)(channels.Length * 2));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(bytes);
        var samples = new short[frames * channels.Length];
        // With two channels, samples 0 and 1 make the first frame, 2 and 3 the second. Clamping
        // keeps loud values from wrapping round.
        for (int i = 0; i < samples.Length; i++)
            samples[i] = (short)MathF.Round(Math.Clamp(channels[i % channels.Length][i / channels.Length], -1, 1) * 32767);
        writer.Write(System.Runtime.InteropServices.MemoryMarshal.AsBytes<short>(samples));
    }
}
