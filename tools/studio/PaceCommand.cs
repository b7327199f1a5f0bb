/*
 * Runs the real game mode in a loop without drawing, and plays both the server and the player
 * around it. Run loads the prices, starts the fight with level 1 attributes and puts a handler in
 * NetUtil.Sender, which turns the game's requests into coins and printed lines. Between simulated
 * seconds, Spend turns those coins into upgrades and sends them back as server messages. The coins
 * and levels are shared by the handler, the loop and Spend.
 */
using System.Numerics;
using Google.Protobuf.Reflection;
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Engine;
using Kestrune.GamePlay;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Studio;

/// <summary>
/// Plays the campaign from its first second, without a window and many times faster, as a player who spends all his coins
/// on attributes. Shows how long stages take and where he gets stuck.
/// </summary>
internal static class PaceCommand
{
    public const string Usage = "pace MINUTES [COMPANION...]    plays the campaign from the start and lists its bosses";

    /// <summary>
    /// Each name serves twice: as key in the price table and as field name in the AttrSet message.
    /// </summary>
    private static readonly string[] _attributes = ["attack", "hp", "restoreHp", "atkSpeed", "critRate", "critDmgPercent"];

    public static int Run(string[] args)
    {
        if (args.Length == 0 || !float.TryParse(args[0], out float minutes)) return 2;
        // A fixed seed makes the draws from Chance start alike in every run.
        Chance.Seed(1);
        var prices = ConfigTables.Load(ConfigPack.Read(File.ReadAllBytes(Path.Combine(ContentFolder.Built, "config.pack")))).Get<AttributeLevelConfigTable>();
        var levels = _attributes.ToDictionary(key => key, _ => 1);
        var first = new AttrSet();
        foreach (string key in _attributes) Write(first, key, prices.GetStep(key, 1)!.Value.Value);

        var mode = new MainGameMode();
        PracticeFight.Start(mode, first, [.. args.Skip(1).Select(int.Parse)]);
        PracticeFight.Receive(Game.StageMainProgress, new S2CFightStage { CurrentStageId = MainStageMgr.firstStageId });

        BigInteger coins = 0;
        // Here is the server that this player talks to.
        NetUtil.Sender = request =>
        {
            switch ((Game)request.BufType)
            {
                case Game.StageDefeatEnemy:
                    foreach (int enemy in NetUtil.Deserialize<C2SDefeatEnemy>(request).Enemys)
                        coins += BigInteger.Parse(MainStageEnemyConfigTable.Ins.GetConfigItemById(enemy)!.GoldAbtain);
                    break;
                // Round 5 is the boss. A line is printed for each boss fight and each lost wave; a
                // wave that is won prints nothing.
                case Game.StageEndRound when NetUtil.Deserialize<C2SPassStage>(request) is var round && (round.Round == 5 || round.WasBeated):
                    Console.WriteLine($"{Time.Now / 60,6:F1} min  stage {round.StageId - MainStageMgr.firstStageId + 1,3}, {(round.Round == 5 ? "boss" : "wave " + round.Round)} {(round.WasBeated ? "lost" : "won")}"
                        + $"   attack {levels["attack"]}, health {levels["hp"]}, power {AttrUtil.ConverBigAttrToDisplay(GameRules.player!.Fight, 1, 10)}");
                    break;
            }
        };

        for (int second = 0; second < minutes * 60; second++)
        {
            // Fifty steps make one second only while FixedDeltaTime is 0.02.
            for (int step = 0; step < 50; step++) MainLoop.StepUnseen(Time.FixedDeltaTime);
            // He looks up from time to time, spends what he has, and calls a boss that beat him.
            if (second % 15 == 0) Spend(ref coins, levels, prices);
            if (second % 60 == 0 && mode is { Phase: StagePhase.RoundGoing, InCycle: true }) mode.ActiveGotoBoss();
        }
        return 0;
    }

    /// <summary>The cheapest next; blows and health are worth twice as much to him as the rest.</summary>
    private static void Spend(ref BigInteger coins, Dictionary<string, int> levels, AttributeLevelConfigTable prices)
    {
        while (true)
        {
            string? wish = null;
            BigInteger price = 0, least = -1;
            foreach (string key in _attributes)
            {
                // A next cost that is no number takes the attribute out of the choice.
                if (!BigInteger.TryParse(prices.GetStep(key, levels[key])!.Value.NextCost, out BigInteger cost)) continue;
                BigInteger felt = key is "attack" or "hp" ? cost : cost * 2;
                // On a tie the earlier name in the list stays; -1 means that nothing has been
                // chosen yet.
                if (least >= 0 && felt >= least) continue;
                (wish, price, least) = (key, cost, felt);
            }
            // He saves for his wish even if something else is affordable. With 80 coins, attack at
            // 100 and critRate at 60, attack wins by 100 to 120, and he buys nothing.
            if (wish == null || price > coins) return;
            coins -= price;
            var bought = new AttrSet();
            Write(bought, wish, prices.GetStep(wish, ++levels[wish])!.Value.Value);
            PracticeFight.Receive(Game.CharacterAttrLevelUp, new S2CAttrLevelUp { AttrKey = wish, NewLevel = levels[wish], AddAttrs = bought, NextLevelCost = "0" });
        }
    }

    private static void Write(AttrSet attributes, string key, int value)
    {
        FieldDescriptor field = AttrSet.Descriptor.FindFieldByName(key);
        // The accessor wants a box of the field's exact type. Without the cast to object, both
        // branches would become long, and an int field would refuse it.
        field.Accessor.SetValue(attributes, field.FieldType == FieldType.Int64 ? (object)(long)value : value);
    }
}
