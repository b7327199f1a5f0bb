using Google.Protobuf;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.GamePlay;

/// <summary>
/// A fight without login and server, for the studio, the bench and tests. The managers hear the messages that a login would
/// have brought; everything after that is the game itself.
/// </summary>
public static class PracticeFight
{
    /// <param name="mode">Takes the place of the campaign.</param>
    /// <param name="attributes">What the player has bought.</param>
    /// <param name="companions">At most five, in the order of their places.</param>
    public static void Start(GameModeBase mode, AttrSet attributes, params int[] companions)
    {
        NodeTypes.AddAssembly(typeof(MainStage).Assembly);
        ConfigMgr.LoadBuilt();
        SkillLogicConfig.Ins.LoadNow();

        _ = (PlayerMgr.Ins, HeroMgr.Ins, CompanionMgr.Ins, MainStageMgr.Ins);
        var player = new PlayerInfo { PlayerId = 1, Coin = "0" };
        Receive(Game.GtPlayerInfo, new S2CPlayerInfo { PlayerInfo = player, AttrsLevel = new AttrsLevel { AttrSet = attributes } });
        Receive(Game.HeroInfoList, new S2CHeroList { Dresses = InitConfigTable.Ins.GetInitHero() });
        Receive(Game.CompanionInfoList, new S2CCompanionList { Dresses = { companions } });
        TcpNetworkMgr.Ins.proxy!.Update(0);

        GameRules.Reset();
        GameRules.Modes[GameModeTypes.MainGame] = () => mode;
        new GameObject(nameof(AppLauncher)).AddComponent<AppLauncher>();
        StageManager.Ins.EnterStage<MainStage>();
    }

    /// <summary>The player fights with this hero, who has learnt his skill. Right after the start, before the hero is made.</summary>
    public static void GiveHero(int id)
    {
        var hero = new HeroItem { ItemConfigId = id, Level = HeroListConfigTable.Ins.GetConfigItemById(id)?.skillUnlockLevel ?? 1 };
        Receive(Game.HeroInfoList, new S2CHeroList { Dresses = id, Heros = { hero } });
        TcpNetworkMgr.Ins.proxy!.Update(0);
    }

    /// <summary>The player owns these skills and wears them in this order. Right after the start, before the hero is made.</summary>
    public static void GiveSkills(int level, params int[] skills)
    {
        const int Places = 6;
        _ = SkillMgr.Ins;
        IEnumerable<SkillItem> owned = skills.Select(id => new SkillItem { ItemConfigId = id, Level = level });
        Receive(Game.SkillInfoList, new S2CSkillList { Skills = { owned }, Dresses = { skills, new int[Places - skills.Length] } });
        TcpNetworkMgr.Ins.proxy!.Update(0);
    }

    /// <summary>Lets the managers hear a message as if the server had sent it.</summary>
    public static void Receive(Game code, IMessage message) =>
        TcpNetworkMgr.Ins.proxy!.OnReceive(ServerFrame.Pack((int)code, 0, 0, message));
}
