/*
 * Checks that a KeyRing gives back the same key for an account although its storage, the files
 * "keys" and "keys.copy" in one folder, gets damaged, deleted or unreadable. The constructor makes
 * a key for "me" in a temporary folder, which Dispose deletes with all its content. Tests then
 * spoil one or both files and mostly ask a new KeyRing, since one that has already found a key can
 * answer without the files.
 */
namespace Kestrune.Tests.Client.Core;

public sealed class KeyRingTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly string _key;

    public KeyRingTests() => _key = new KeyRing(_folder).Make("me");

    private string File_ => Path.Combine(_folder, "keys");
    private string Copy => File_ + ".copy";

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void Each_account_and_each_server_has_a_key_of_its_own()
    {
        var keys = new KeyRing(_folder);
        string?[] all = [_key, keys.Make("you"), keys.Make("me", "example.org:8001"), keys.Make("me", "example.org:8002")];
        Assert.Distinct(all);
        // A second ring on the same folder shows that Make had written the keys to disk and not
        // only kept them in memory.
        var later = new KeyRing(_folder);
        Assert.Equal<IEnumerable<string?>>(all, [later.Find("me"), later.Find("you"), later.Find("me", "example.org:8001"), later.Find("me", "example.org:8002")]);
        Assert.Null(later.Find("somebody new"));
    }

    [Theory]
    [InlineData("a bit flipped")]
    [InlineData("cut off")]
    [InlineData("{}")]
    [InlineData("gone")]
    public void One_damaged_file_costs_no_key_and_is_mended(string damage)
    {
        foreach (string file in new[] { File_, Copy })
        {
            byte[] bytes = File.ReadAllBytes(file);
            // This flips the lowest bit of the sixth byte. The "cut off" case keeps the first nine
            // bytes and so carries the flipped one too.
            bytes[5] ^= 1;
            File.Delete(file);
            if (damage != "gone") File.WriteAllBytes(file, damage switch { "a bit flipped" => bytes, "{}" => [.. "{}"u8], _ => bytes[..9] });
            // This lookup must also mend the file: the next round damages the copy, and without
            // the repair no good file would be left.
            Assert.Equal(_key, new KeyRing(_folder).Find("me"));
        }
        Assert.Equal(_key, new KeyRing(_folder).Find("me"));
    }

    [Fact]
    public void A_damaged_checksum_in_both_files_costs_no_key_and_gives_nobody_another_ones()
    {
        foreach (string file in new[] { File_, Copy })
        {
            string text = File.ReadAllText(file);
            // The last character is sure to change: '0' becomes '1', and anything else becomes
            // '0'.
            File.WriteAllText(file, text[..^1] + (text[^1] == '0' ? '1' : '0'));
        }
        Assert.Null(new KeyRing(_folder).Find("you"));
        Assert.Equal(_key, new KeyRing(_folder).Find("me"));
        Assert.Equal(3, File.ReadAllLines(Copy).Length);
    }

    [Fact]
    public void A_file_that_cannot_be_read_now_is_no_reason_for_a_new_key()
    {
        using var other = new FileStream(File_, FileMode.Open, FileAccess.Read, FileShare.None);
        Assert.Equal(_key, new KeyRing(_folder).Find("me"));
        // The key for "me" is found without the locked file, but for "you" a null would claim that
        // no key exists, which cannot be known while a file is locked.
        Assert.Throws<IOException>(() => new KeyRing(_folder).Find("you"));
    }

    [Fact]
    public void A_failure_of_the_disk_that_passes_costs_no_key()
    {
        foreach (string file in new[] { File_, Copy })
            using (new UnreadableFile(file))
            {
                Assert.Equal(_key, new KeyRing(_folder).Find("me"));
                Assert.Null(new KeyRing(_folder).Find("you"));
            }
        var keys = new KeyRing(_folder);
        Assert.Equal(_key, keys.Find("me"));
        using (new UnreadableFile(File_))
        using (new UnreadableFile(Copy))
        {
            // This ring has found the key before and still knows it. New rings have nothing to go
            // by and must throw, instead of reporting no key or making another.
            Assert.Equal(_key, keys.Find("me"));
            Assert.Throws<IOException>(() => new KeyRing(_folder).Find("me"));
            Assert.Throws<IOException>(() => new KeyRing(_folder).Make("you"));
        }
        Assert.Equal(_key, new KeyRing(_folder).Find("me"));
    }

    [Fact]
    public void Each_file_has_all_keys_again_once_anybody_has_logged_in()
    {
        string other = new KeyRing(_folder).Make("you");
        foreach (string file in new[] { File_, Copy })
        {
            File.Delete(file);
            // A login by "me" has to write the key of "you" into the missing file as well, or the
            // second round would delete its last copy.
            new KeyRing(_folder).Find("me");
        }
        Assert.Equal(other, new KeyRing(_folder).Find("you"));
    }
}
