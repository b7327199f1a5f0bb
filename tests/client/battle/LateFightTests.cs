/*
 * Watches two things on screen in the fight of a richly equipped player. One test puts each of six
 * heroes into use on the server, restarts so that the client reads the choice, and follows the
 * picture of the worn weapon from its flight to its rebound. The other takes the draw order of the
 * hero, a companion and an enemy as a limit and loads every skill effect from the templates folder
 * to compare its parts with it.
 */
namespace Kestrune.Tests.Client.Battle;

/// <summary>What can be seen of the fight of a player who has everything.</summary>
public class LateFightTests : GameTest
{
    private const int Kai = 100001, Lira = 100003, Merlo = 100008, Luna = 100009, Yoru = 100011, Nova = 100013;

    [Theory]
    [InlineData(Kai), InlineData(Lira), InlineData(Merlo), InlineData(Luna), InlineData(Yoru), InlineData(Nova)]
    public void The_worn_weapon_flies_and_bounces_off(int hero)
    {
        EnterGame(Sample.Top);
        OnServer(player => player.Get<Kestrune.Server.Heroes>().InUse = hero);
        Restart();
        string icon = ItemConfigTable.Ins.GetItemIcon(EquipMgr.Ins.DressWeapon);
        // An object that is missing or has no sprite yields null, which counts as not shown, so
        // this can be polled before the first throw.
        bool Shows(string name) => SceneTree.Find(name)?.GetComponentInChildren<SpriteRenderer>()?.Picture == icon;

        Until("it flies", () => Shows("WornWeapon"), 60);
        Until("it bounces off", () => Shows("Rebound"));
        // With the fight held, a rebound still visible after a second would be a leftover and not
        // a new throw.
        HoldFight();
        Play(1);
        Assert.False(Shows("Rebound"));
    }

    [Fact]
    public void No_skill_is_drawn_before_the_fighters()
    {
        EnterGame(Sample.Top);
        // An enemy can be in the list before it has a model, and the order below is read from the
        // model, so both are awaited.
        Until("enemies come", () => UnitManager.GetAllEnemies(true) is [_, ..] wave && wave[0].GetModelGo() != null);
        Combat[] fighters = [GameRules.player!.heroEntity!, GameRules.Partners[0], UnitManager.GetAllEnemies(true)[0]];
        // The lowest order is drawn first, so an effect below it lies behind all three fighters.
        int hindmost = fighters.Min(unit => unit.GetModelGo()!.GetComponentInChildren<FigureRenderer>()!.Order);

        const string Skills = "Effect/Prefab/skill";
        Assert.All(Directory.GetFiles(Path.Combine(Templates.Folder, Skills)), file =>
        {
            GameObject effect = Templates.Read($"{Skills}/{Path.GetFileNameWithoutExtension(file)}").Instantiate(null);
            Assert.All(effect.GetComponentsInChildren<WorldRenderer>(), part => Assert.True(part.Order < hindmost));
            GameObject.Destroy(effect);
        });
    }
}
