using System.Numerics;
using Kestrune.GamePlay;

namespace Kestrune.Driver;

/// <summary>
/// The fullest fight there is: the player who has everything, with five companions, six skills and all his passive ones, against
/// a crowd that stands to the end.
/// </summary>
internal sealed class Crowd : GameModeBase
{
    public const int Enemies = 60;

    /// <summary>So far that the party walks for some seconds first.</summary>
    private const float Distance = 40;

    /// <summary>In the hero's attacks: the numbers stay as long as those of a real fight.</summary>
    private const long Health = 1_000_000_000_000;

    private const int ArrivalFrames = 60;

    private const GameModeTypes Type = (GameModeTypes)(-1);

    /// <summary>Three that call summons, and three that hit everybody again and again.</summary>
    private static readonly int[] _skills = [70011, 70014, 70018, 70016, 70017, 70021];

    /// <summary>Blows that have landed, on either side.</summary>
    public int Hits { get; private set; }

    public static Crowd Begin(GameDriver game)
    {
        game.Enter(Sample.Top);
        game.Act(player => player.Get<Collectibles>().Worn[ItemConfigTable.Category_Skill] = _skills);
        game.Restart();

        Chance.Seed(1);
        var crowd = new Crowd();
        GameRules.Modes[Type] = () => crowd;
        GameRules.EnterGameMode(Type, 0, 0);
        return crowd;
    }

    /// <summary>The party walks up to a new crowd: the bytes that each frame allocates before the one in which a blow lands.</summary>
    /// <param name="frame">Plays a sixtieth of a second, and answers what it allocated.</param>
    public List<long> Walk(Func<long> frame)
    {
        GameRules.EnterGameMode(Type, 0, 0);
        // Bodies are made and skills that work by themselves begin.
        for (int i = 0; i < ArrivalFrames; i++) frame();

        var bytes = new List<long>();
        while (Hits == 0) bytes.Add(frame());
        bytes.RemoveAt(bytes.Count - 1);
        return bytes;
    }

    public override void EnterGameMode()
    {
        base.EnterGameMode();
        Hits = 0;
        GameRules.ActiveAllPartner(true);
        GameRules.Camera!.NeedFollow = true;
        for (int i = 0; i < Enemies; i++)
        {
            EnemyEntity enemy = UnitManager.CreateEnemy(MainStageMgr.firstStageId * 10 + 1, -1);
            enemy.attrComp.GetAttributeById(AttrId.Hp)!.SetBigValue(GameRules.GetPlayerAttr(AttrId.Attack, true) * Health);
            Place(enemy, new Vector2(Distance + i * 0.05f, i % 10 * 0.1f - 0.5f));
            enemy.attrComp.CalculateAllAttribute();
            enemy.ResetHealth();
        }
    }

    /// <summary>Whatever the skill bar makes of the player's settings.</summary>
    public override void Simulate() => GameRules.player!.heroEntity!.skillComp!.SetAuto(true);

    public override void OnUnitTakeDamage(Combat attacker, Combat victim, BigInteger damage, bool isCrit)
    {
        Hits++;
        FlyHPManager.ShowFlyHP(victim, damage, isCrit);
    }
}
