/*
 * Exercises PlayerPrefs against files in a temporary folder, with reopening the same path standing
 * in for a restart of the program. The tests write, lock, damage or remove the settings file and
 * its ".copy" between calls, then check which values come back. PlayerPrefs is static, so each
 * test opens its own path first and Dispose detaches it afterwards.
 */
namespace Kestrune.Tests.Engine;

public sealed class SettingsTests : SceneTest, IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("settings").FullName;
    /// <summary>
    /// The "sub" folder does not exist at first: a test that lets PlayerPrefs write first relies on
    /// it to create the folder, the others create it themselves.
    /// </summary>
    private string File_ => Path.Combine(_folder, "sub", "settings.json");

    public void Dispose()
    {
        // Comes before the deletion, so that PlayerPrefs no longer points into a folder that is
        // gone.
        PlayerPrefs.Open(null);
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Settings_outlive_the_program()
    {
        PlayerPrefs.Open(File_);
        PlayerPrefs.SetInt("level", 3);
        PlayerPrefs.SetFloat("volume", 0.5f);
        PlayerPrefs.SetString("name", "勇者\"");
        PlayerPrefs.SetInt("gone", 1);
        PlayerPrefs.DeleteKey("gone");
        PlayerPrefs.Open(File_);
        Assert.Equal((3, 0.5f, "勇者\"", false),
            (PlayerPrefs.GetInt("level"), PlayerPrefs.GetFloat("volume"), PlayerPrefs.GetString("name"), PlayerPrefs.HasKey("gone")));
        // Exactly the file and its copy may remain, with no leftovers from saving. Order is needed
        // because GetFiles promises no sequence.
        Assert.Equal([File_, File_ + ".copy"], Directory.GetFiles(Path.GetDirectoryName(File_)!).Order());
    }

    [Fact]
    public void Programs_that_run_at_the_same_time_keep_each_others_settings()
    {
        PlayerPrefs.Open(File_);
        PlayerPrefs.SetInt("level", 3);
        // Changes the file behind the back of PlayerPrefs, which still holds level 3. Setting the
        // volume must then store only that key: writing back everything it holds would turn level
        // 4 into 3 and drop the name.
        File.WriteAllText(File_, """{"level": 4, "name": "another program's"}""");
        PlayerPrefs.SetFloat("volume", 0.5f);
        PlayerPrefs.Open(File_);
        Assert.Equal((4, "another program's", 0.5f),
            (PlayerPrefs.GetInt("level"), PlayerPrefs.GetString("name"), PlayerPrefs.GetFloat("volume")));
    }

    /// <summary>
    /// Well-formed JSON counts as damaged too when its root is no object or a key occurs twice.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"level\": 3")]
    [InlineData("[1, 2]")]
    [InlineData("null")]
    [InlineData("{\"level\": 3, \"level\": 4}")]
    [InlineData("\0\0\0\0")]
    public void A_damaged_file_without_a_copy_means_defaults_and_is_kept(string content)
    {
        ExpectError("The settings can't be read");
        Directory.CreateDirectory(Path.GetDirectoryName(File_)!);
        File.WriteAllText(File_, content);
        PlayerPrefs.Open(File_);
        Assert.Equal(7, PlayerPrefs.GetInt("level", 7));
        PlayerPrefs.SetInt("level", 9);
        PlayerPrefs.Open(File_);
        Assert.Equal(9, PlayerPrefs.GetInt("level"));
        // Saving level 9 replaced the settings file, yet the unreadable content must survive
        // unchanged beside it.
        Assert.Equal(content, File.ReadAllText(File_ + ".damaged"));
    }

    [Fact]
    public void A_whole_file_that_cannot_be_read_now_is_left_alone()
    {
        PlayerPrefs.Open(File_);
        PlayerPrefs.SetInt("level", 3);
        ExpectError("The settings can't be read now");
        // FileShare.None makes other attempts to open the file fail while its content stays
        // intact, so this must not be handled as damage.
        using (new FileStream(File_, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            PlayerPrefs.Open(File_);
            Assert.Equal(3, PlayerPrefs.GetInt("level"));
            PlayerPrefs.SetInt("level", 4);
        }
        // The 4 set during the lock never reached the file, so opening it again brings back 3.
        PlayerPrefs.Open(File_);
        Assert.Equal(3, PlayerPrefs.GetInt("level"));
    }

    [Fact]
    public void A_failure_of_the_disk_that_passes_costs_no_setting()
    {
        PlayerPrefs.Open(File_);
        PlayerPrefs.SetInt("level", 3);
        PlayerPrefs.SetInt("volume", 1);
        // One of the two is unreadable at a time, so the level has to come from the other.
        foreach (string file in new[] { File_, File_ + ".copy" })
            using (new UnreadableFile(file))
            {
                PlayerPrefs.Open(File_);
                Assert.Equal(3, PlayerPrefs.GetInt("level"));
            }

        // Another program's change, which the copy does not have, outlives a start that only finds the copy.
        File.WriteAllText(File_, """{"level": 3, "volume": 1, "name": "newer"}""");
        using (new UnreadableFile(File_)) PlayerPrefs.Open(File_);
        PlayerPrefs.Open(File_);
        Assert.Equal("newer", PlayerPrefs.GetString("name"));

        // With neither readable, CanRead turns false instead of the settings passing for empty.
        // Reload recovers them once the files can be read again.
        using (new UnreadableFile(File_))
        using (new UnreadableFile(File_ + ".copy"))
        {
            PlayerPrefs.Open(File_);
            Assert.False(PlayerPrefs.CanRead);
        }
        PlayerPrefs.Reload();
        Assert.Equal((true, 3), (PlayerPrefs.CanRead, PlayerPrefs.GetInt("level")));

        ExpectError("The settings can't be read now");
        using (new UnreadableFile(File_))
        using (new UnreadableFile(File_ + ".copy"))
            PlayerPrefs.SetInt("level", 4);
        Assert.Equal(4, PlayerPrefs.GetInt("level"));
        // The failed save left level 4 in memory only. Flush runs after both files are readable
        // again and must store it without losing the volume.
        PlayerPrefs.Flush();
        PlayerPrefs.Open(File_);
        Assert.Equal((4, 1), (PlayerPrefs.GetInt("level"), PlayerPrefs.GetInt("volume")));
    }

    [Theory]
    [InlineData("{\"level\": ")]
    [InlineData(null)]
    public void Settings_outlast_a_damaged_or_removed_file(string? damage)
    {
        // As an earlier version left it: without a copy.
        Directory.CreateDirectory(Path.GetDirectoryName(File_)!);
        File.WriteAllText(File_, """{"level": 3}""");
        // This first opening has to create the copy, as nothing is set before the file is deleted
        // and only the copy can still supply level 3.
        PlayerPrefs.Open(File_);

        File.Delete(File_);
        if (damage != null)
        {
            ExpectError("The settings can't be read");
            File.WriteAllText(File_, damage);
        }
        PlayerPrefs.Open(File_);
        Assert.Equal(3, PlayerPrefs.GetInt("level"));
    }

    [Fact]
    public void A_value_of_another_kind_counts_as_none()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(File_)!);
        File.WriteAllText(File_, """{"level": "three", "name": {"first": 1}, "volume": null}""");
        PlayerPrefs.Open(File_);
        Assert.Equal((1, "x", 0.5f),
            (PlayerPrefs.GetInt("level", 1), PlayerPrefs.GetString("name", "x"), PlayerPrefs.GetFloat("volume", 0.5f)));
    }
}
