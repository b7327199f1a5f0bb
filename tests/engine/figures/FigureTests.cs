/*
 * Holds the real cast to rules that every figure must keep, and tries the player's animations and
 * the reading of cast files. The cast and its pictures are loaded once and shared by the tests,
 * while each test makes its own FigurePlayer, which carries the running animation. Advance moves a
 * player's time on and Pose gives the parts with their matrices, which the tests compare. Tests of
 * the cast format write a small cast.txt beside a copied rig into a temporary folder.
 */
using System.Numerics;

namespace Kestrune.Tests.Engine.Figures;

/// <summary>The cast as it is drawn, and the player that moves it.</summary>
public class FigureTests
{
    private static readonly PictureLibrary _pictures = new(Path.Combine(ContentFolder.Sources, "pictures"));
    private static readonly FigureLibrary _cast = _pictures.Figures;

    private static FigurePlayer Hero() => new(_cast.Find("Character/Prefab/Hero_Prefab/Hero_100001_Kai")!);

    [Fact]
    public void Everyone_has_all_pictures_animations_and_measures()
    {
        string[] actions = ["idle", "walk", "attack", "walkattack", "behit", "death", "birth"];
        // The figures are checked on several threads at once, so Find on the shared cast must bear
        // that.
        Parallel.ForEach(_cast.Keys, key =>
        {
            Figure figure = _cast.Find(key)!;
            // A figure on the bullet rig needs only "idle", and is spared the checks for standing
            // and for the muzzle's side.
            bool flies = figure.Rig.Name == "bullet";
            foreach (string action in flies ? ["idle"] : actions)
            {
                // A new player for each action, so that no pose is blended in from the action
                // before.
                var player = new FigurePlayer(figure);
                Assert.True(player.Play(action), $"{key} cannot {action}");
                player.Advance(0.3f);
                Assert.True(player.Pose().Length > 0, $"{key} is not seen in {action}");
            }

            FigureInfo info = figure.Info;
            Assert.True(info.BoxSize is { X: > 0.03f and < 2.6f, Y: > 0.03f and < 2.6f }, $"{key} is {info.BoxSize} large");
            if (flies) return;
            // The small drone is drawn above its place on purpose; nobody aims at it.
            float highest = key.EndsWith("FX_Skill_71001_attack") ? 0.75f : 0.25f;
            Assert.True(info.BoxCorner.Y < highest && info.Head.Y > info.Centre.Y, $"{key} does not stand");
            Assert.True(figure.FacesLeft ? info.Muzzle.X < 0 : info.Muzzle.X > 0, $"{key} shoots backwards");
        });
    }

    /// <summary>
    /// The face hangs 31 units above the head's joint. Growing by 2 doubles that to 62, a rise of
    /// 31; a bend of 180 turns it to -31, a rise of -62. The fit, `at` and `size`, must leave the
    /// face where it is.
    /// </summary>
    [Theory]
    [InlineData("at.head=0,50 size.head=2", 0)]
    [InlineData("move.head=0,50", 50)]
    [InlineData("grow.head=2", 31)]
    [InlineData("bend.head=180", -62)]
    public void A_stance_takes_along_what_hangs_on_the_joint_and_a_fit_does_not(string words, float rise)
    {
        // The name has letters outside ASCII and a literal %20, so a loader that unescapes its
        // path would not find the folder.
        DirectoryInfo folder = Directory.CreateTempSubdirectory("旅行%20figures");
        File.Copy(Path.Combine(ContentFolder.Sources, "figures", "hero.xml"), Path.Combine(folder.FullName, "hero.xml"));
        File.WriteAllLines(Path.Combine(folder.FullName, "cast.txt"), ["plain | face=happy", $"posed | like=plain {words}"]);
        var cast = new FigureLibrary(folder.FullName, _pictures);
        // Deleted before the first Find, so the library must have read its rigs and cast lines in
        // the constructor.
        folder.Delete(recursive: true);

        Assert.Equal(rise, FaceHeight("posed") - FaceHeight("plain"), 1f);

        float FaceHeight(string key)
        {
            PosedPart face = new FigurePlayer(cast.Find(key)!).Pose()[0];
            // The pivot goes through the part's matrix into world space; UnitsPerWorld turns that
            // into the units of the cast file.
            return Vector2.Transform(new Vector2(face.Picture.Pivot.X, face.Picture.Pivot.Y), face.Matrix).Y * Figure.UnitsPerWorld;
        }
    }

    [Fact]
    public void An_animation_ends_once_and_a_loop_never()
    {
        FigurePlayer player = Hero();
        int ends = 0;
        // Starts the next animation from within the event, so the player must not overwrite it
        // after the handler returns.
        player.Ended += p =>
        {
            ends++;
            p.Play("idle", loop: true);
        };

        player.Play("attack", speed: 2);
        // At double speed this is 0.4 s into the attack, and the next step reaches 0.8 s; the
        // attack's length must lie between.
        player.Advance(0.2f);
        Assert.Equal((0, "attack"), (ends, player.Animation));
        player.Advance(0.2f);
        Assert.Equal((1, "idle"), (ends, player.Animation));
        player.Advance(100);
        Assert.Equal(1, ends);
        Assert.InRange(player.Time, 0, player.Figure.Animations["idle"].Length);

        Assert.False(player.Play("sing"));
        Assert.Equal("idle", player.Animation);
    }

    [Fact]
    public void A_new_animation_starts_from_the_old_pose_and_arrives_at_its_own()
    {
        FigurePlayer blending = Hero(), sudden = Hero();
        blending.Play("walk", loop: true);
        blending.Advance(0.25f);
        Matrix3x2[] before = Places(blending);

        blending.Play("attack");
        Assert.Equal(before, Places(blending));

        sudden.Play("attack");
        // `sudden` had no older animation to blend from, so equal places mean that the blend is
        // over within 0.15 s.
        blending.Advance(0.15f);
        sudden.Advance(0.15f);
        Assert.Equal(Places(sudden), Places(blending));

        FigurePlayer fresh = Hero();
        fresh.Play("walk");
        // Unlike Play, Restart must show the first pose at once, with nothing left of the attack.
        blending.Restart("walk");
        Assert.Equal(Places(fresh), Places(blending));
    }

    [Fact]
    public void Posing_allocates_nothing()
    {
        FigurePlayer player = Hero();
        // The first Pose may still set things up, so it stays outside the count; the first Advance
        // does not.
        player.Pose();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            player.Advance(0.016f);
            player.Pose();
        }
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Theory]
    [InlineData("Ann | hat", "'hat' is no name=value")]
    [InlineData("Ann | rig=train", "no rig 'train'")]
    [InlineData("Ann | rig=bullet hatt=top", "'hatt' means nothing to the rig 'bullet'")]
    [InlineData("Ann | like=Bob", "no figure 'Bob' above")]
    [InlineData("Ann | rig=bullet\nAnn | rig=bullet", "Ann")]
    public void A_faulty_cast_line_is_named(string lines, string fault)
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory();
        try
        {
            File.Copy(Path.Combine(ContentFolder.Sources, "figures", "bullet.xml"), Path.Combine(folder.FullName, "bullet.xml"));
            File.WriteAllText(Path.Combine(folder.FullName, "cast.txt"), "# a cast\n" + lines);
            var error = Assert.Throws<InvalidDataException>(() => new FigureLibrary(folder.FullName, new PictureLibrary(folder.FullName)));
            Assert.Contains($"cast.txt:{lines.Count(c => c == '\n') + 2}: ", error.Message);
            Assert.Contains(fault, error.Message);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static Matrix3x2[] Places(FigurePlayer player) => player.Pose().ToArray().Select(part => part.Matrix).ToArray();
}
