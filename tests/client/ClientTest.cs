using System.Numerics;
using Google.Protobuf;
using Kestrune.Network;

namespace Kestrune.Tests.Client;

/// <summary>A scene with the client's widgets, the real tables, and a device that writes down what would sound.</summary>
public abstract class ClientTest : SceneTest
{
    protected ClientTest()
    {
        ConfigMgr.LoadBuilt();
        AppLauncher.Reset();
        GameLoader.ConfigIsInit = true;
        Screen.Resize(720, 1280);
        PlayerPrefs.Open(null);
        Audio.Device = Sound;
    }

    internal RecordingAudio Sound { get; } = new();

    /// <summary>One element as a template would hold it.</summary>
    protected GameObject Make(string element)
    {
        GameObject made = Templates.Parse(element).Instantiate(Canvas.Transform);
        SeeIt();
        return made;
    }

    /// <summary>An open view's part.</summary>
    protected static T Part<T>(UIContainer view, string name) where T : class => view.transform!.Find(name)!.GetComponent<T>()!;

    // ---- What a player does and sees. Sight says how parts are named.

    protected static void Tap(string part) => Hands.Tap(part);
    protected static void Type(string field, string text) => Hands.Type(field, text);
    protected static TView Open<TView>(params object[] args) where TView : UIContainer, new() => Hands.Open<TView>(args);

    protected static void Until(string what, Func<bool> condition, float seconds = ScreenDriver.Patience) =>
        Hands.Until(what, condition, seconds);

    protected static string TextOf(string part) => Sight.TextOf(part);
    protected static bool Sees(string part) => Sight.IsShown(part);

    /// <summary>What those of the buttons say that are shown, in brackets while they can do nothing.</summary>
    protected static string Offers(params string[] buttons) => string.Join(' ', buttons.Where(Sees)
        .Select(button => Sight.Find(button).GetComponent<Image>()!.IsGrey() ? $"({TextOf(button)})" : TextOf(button)));

    protected static bool IsOpen<TView>() where TView : UIContainer => Sight.IsOpen<TView>();

    /// <summary>Hands the client a message as if it had come from the server.</summary>
    protected static void Receive(Game code, IMessage message, int number = 0)
    {
        NetProxy link = TcpNetworkMgr.Ins.proxy!;
        link.OnReceive(ServerFrame.Pack((int)code, number, 0, message));
        link.Update(0);
    }

    internal sealed class RecordingAudio : IAudioDevice
    {
        public List<string> Played { get; } = [];
        public List<Voice> Voices { get; } = [];

        public IVoice Play(string path, float volume, bool loop, bool music)
        {
            Played.Add(Path.GetFileNameWithoutExtension(path));
            Voices.Add(new Voice { Volume = volume });
            return Voices[^1];
        }

        public void Update() { }

        public sealed class Voice : IVoice
        {
            public float Volume { get; set; }
            public bool IsPlaying { get; private set; } = true;
            public void Stop() => IsPlaying = false;
        }
    }

    // ---- The fight

    protected static HeroEntity Hero => GameRules.player!.heroEntity!;
    protected static List<Combat> Enemies => UnitManager.GetAllEnemies(true);

    /// <summary>From so far behind an enemy that the shot takes a second.</summary>
    protected static void ShootAtHero(BigInteger damage)
    {
        var shot = ProjectileManager.CreateProjectile<BezierProjectileEntity>("Bullet/Hero_100001_weapon", default);
        var sender = new Kestrune.Skill.SkillSystem.SkillSender(Enemies[0], null, Hero, Hero.GetCenterPos());
        shot.InitProjectile(sender, hit => Hero.TakeDamage(hit.Owner, damage, false), 4, 0);
        shot.FireProjectile(3.5f, 0, 0);
    }

    /// <summary>By one blow from the other side; a hero who has no enemy left deals it himself.</summary>
    protected static void Kill(Combat unit) =>
        unit.TakeDamage(unit == Hero && Enemies is [var enemy, ..] ? enemy : Hero, unit.GetHealth(), false);
}
