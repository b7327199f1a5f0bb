/*
 * Records the sounds of 40 seconds of play and works out afterwards how they would add up on a
 * sound card. The mixer takes the place of the audio device before the game is entered, and notes
 * the start, samples and volume of each effect as it is played. From these notes come the most
 * starts within a second, the most voices at once and the level of each sample over the music.
 */
using System.Runtime.InteropServices;
using Kestrune.Sound;

namespace Kestrune.Tests.Client.Battle;

/// <summary>The loudest moments of the game, mixed as a sound card would: by adding up, with nothing to catch the peaks.</summary>
public class MixTests : GameTest
{
    private const int MostStartsASecond = 25, MostVoices = 13;

    /// <summary>The tip of a click may meet one of the music by chance.</summary>
    private const int UnheardSamples = 5;

    private readonly Mixer _mixer = new();

    [Theory]
    [InlineData(Sample.Week, false, false)]
    [InlineData(Sample.Top, false, false)]
    [InlineData(Sample.Top, true, false)]
    [InlineData(Sample.Top, false, true)]
    public void Sounds_neither_pile_up_nor_clip(Sample sample, bool boss, bool summons)
    {
        Audio.Device = _mixer;
        GameSettingMgr.Ins.SetAutoSkill(true);
        EnterGame(sample);
        if (boss) EventDispatcher.TriggerEvent(EventID.MAINSTAGE_ENTER_BOSS);
        if (summons) Summon();
        Play(40);

        // The lower bounds matter as well: a run in which hardly anything sounded would otherwise
        // pass.
        Assert.InRange(_mixer.MostStartsASecond, 3, MostStartsASecond);
        Assert.InRange(_mixer.MostVoices, 2, MostVoices);
        float[] levels = _mixer.Levels();
        Assert.True(levels.Max() > 0.1f);
        Assert.InRange(levels.Count(level => level > 1), 0, UnheardSamples);
    }

    private static void Summon()
    {
        Tap("商店");
        Tap("equipmentPanel/summon_11_Btn");
        Play(4);
        Tap("Summon_35");
    }

    private sealed class Mixer : IAudioDevice
    {
        /// <summary>
        /// The layout of a plain wave file: the samples begin after 44 bytes, and the byte at 22
        /// holds the number of channels.
        /// </summary>
        private const int Header = 44, ChannelsAt = 22;

        private readonly Dictionary<string, float[]> _clips = [];
        private readonly List<(int Start, float[] Clip, float Volume)> _effects = [];
        /// <summary>
        /// One silent sample, so that the remainder in Levels has a length to divide by even when
        /// no music was played.
        /// </summary>
        private float[] _music = [0];

        /// <summary>
        /// The busiest second can be taken to begin with a start, so only such windows are counted.
        /// The end is excluded: starts at 0, 0.5 and 1 second give 2.
        /// </summary>
        public int MostStartsASecond =>
            _effects.Max(first => _effects.Count(it => it.Start >= first.Start && it.Start < first.Start + Oscillator.SampleRate));

        /// <summary>
        /// The number of voices can only grow when one starts, so it is enough to count at the
        /// starts. A clip that ends on the very sample at which another begins no longer counts.
        /// </summary>
        public int MostVoices =>
            _effects.Max(last => _effects.Count(it => it.Start <= last.Start && last.Start < it.Start + it.Clip.Length));

        public IVoice Play(string path, float volume, bool loop, bool music)
        {
            if (!_clips.TryGetValue(path, out float[]? clip)) _clips[path] = clip = Read(path);
            // New music replaces the old, while effects pile up in the list with their start
            // converted from seconds to samples.
            if (music) _music = clip;
            else _effects.Add(((int)(Time.UnscaledNow * Oscillator.SampleRate), clip, volume));
            return new RecordingAudio.Voice { Volume = volume };
        }

        public void Update() { }

        /// <summary>Of all effects over the last music; 1 is all that a sound card takes.</summary>
        public float[] Levels()
        {
            // Shifts the time line so that the first effect lies at index 0. With a first start of
            // 1000, sample 10 of an effect from 1200 is added at 210.
            int first = _effects[0].Start;
            var sum = new float[_effects.Max(it => it.Start + it.Clip.Length) - first];
            foreach ((int start, float[] clip, float volume) in _effects)
                for (int i = 0; i < clip.Length; i++) sum[start - first + i] += clip[i] * volume;
            // The music repeats by the remainder. The absolute value is taken because a wave clips
            // below -1 just as it does above 1.
            return [.. sum.Select((value, i) => MathF.Abs(value + _music[i % _music.Length] * SoundMgr.MusicDefaultVolume))];
        }

        /// <summary>The left channel.</summary>
        private static float[] Read(string path)
        {
            // Samples of the channels alternate, so with two channels those at 0, 2, 4 and so on
            // are kept and scaled to about -1 to 1.
            byte[] file = File.ReadAllBytes(path);
            short[] samples = MemoryMarshal.Cast<byte, short>(file.AsSpan(Header)).ToArray();
            return [.. samples.Where((_, i) => i % file[ChannelsAt] == 0).Select(value => value / (float)short.MaxValue)];
        }
    }
}
