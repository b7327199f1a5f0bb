/*
 * Checks how the sound manager turns clips, volumes and toggles into voices, which the tests read
 * back from Sound.Voices in the order they began. The tests share the SoundMgr.Ins singleton, and
 * Play lets time pass so that a fade can be caught halfway.
 */
namespace Kestrune.Tests.Client.Core;

public class SoundMgrTests : ClientTest
{
    private const int MainMusic = 1001, LoginMusic = 1002, Click = 2001;

    /// <summary>
    /// Reflection lists the constants, so a new one is covered without a change here. A constant
    /// without a row yields null and fails.
    /// </summary>
    [Fact]
    public void Every_named_sound_is_the_row_of_its_clip() => Assert.All(typeof(SoundId).GetFields(), name =>
    {
        string? clip = Kestrune.Data.AudioConfigTable.Ins.Find((int)name.GetRawConstantValue()!)?.AudioPath;
        Assert.Equal($"sounds/{name.Name}", clip?.Replace("_", ""), ignoreCase: true);
    });

    [Fact]
    public void Toggles_know_only_off_and_the_default()
    {
        SoundMgr sound = SoundMgr.Ins;
        sound.MusicVolume = 0.3f;
        sound.ToggleMusic();
        Assert.Equal((0, false), (sound.MusicVolume, sound.IsMusic()));
        sound.ToggleMusic();
        // Switching on again gives the default 0.5, not the 0.3 that was set before.
        Assert.Equal(0.5f, sound.MusicVolume);
        sound.MusicVolume = 1.7f;
        sound.SoundVolume = -2;
        // Values are held between 0 and 1: 1.7 becomes 1 and -2 becomes 0.
        Assert.Equal((1, 0), (sound.MusicVolume, sound.SoundVolume));
    }

    [Fact]
    public void Music_changes_with_a_fade_to_the_stored_volume()
    {
        SoundMgr.Ins.PlayByAudioId(LoginMusic);
        Assert.Equal(0.5f, Sound.Voices[0].Volume);
        SoundMgr.Ins.PlayByAudioId(MainMusic);
        Play(0.5f);
        // Half a second takes the old music from 0.5 to 0.25, and the new voice has not begun yet.
        Assert.Equal(0.25f, Sound.Voices[0].Volume, 0.02f);
        Assert.Single(Sound.Voices);
        // Set in the middle of the change, so the new music must end at this volume and not at the
        // earlier one.
        SoundMgr.Ins.MusicVolume = 0.8f;
        Play(2);
        Assert.Equal((false, 0.8f), (Sound.Voices[0].IsPlaying, Sound.Voices[1].Volume));
    }

    [Fact]
    public void Music_that_is_switched_off_while_it_fades_in_stays_off()
    {
        SoundMgr.Ins.PlayByAudioId(LoginMusic);
        SoundMgr.Ins.PlayByAudioId(MainMusic);
        // The second voice is now fading in; a fade that ran on would lift it above zero after the
        // toggle.
        Play(1.5f);
        SoundMgr.Ins.ToggleMusic();
        Play(1);
        Assert.Equal(0, Sound.Voices[1].Volume);
    }

    [Fact]
    public void A_clip_plays_from_any_source_at_the_set_volume()
    {
        AudioClip clip = Audio.Find("sounds/click")!;
        SoundMgr.Ins.SoundVolume = 0.4f;
        var source = new AudioSource();
        SoundMgr.Ins.PlaySound(clip, source);
        SoundMgr.Ins.PlaySound("sounds/click", source);
        SoundMgr.Ins.PlaySound(clip);
        Assert.Equal([0.4f, 0.4f, 0.4f], Sound.Voices.Select(voice => voice.Volume));
        SoundMgr.Ins.ToggleSound();
        SoundMgr.Ins.PlaySound(clip, source);
        // With sound off no fourth voice is made.
        Assert.Equal(3, Sound.Voices.Count);
    }

    [Fact]
    public void Effects_overlap()
    {
        SoundMgr.Ins.PlayByAudioId(Click);
        SoundMgr.Ins.PlayByAudioId(Click);
        Assert.Equal(["click", "click"], Sound.Played);
    }
}
