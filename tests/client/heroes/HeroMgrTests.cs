/*
 * Feeds the client's hero manager with server lists and checks what it announces and computes. The
 * constructor subscribes to six events, each adding a short word to _heard, and delivers a first
 * list with Kai at level 9 and Tink at 20. Hear then sends one further list and returns the words
 * it caused, joined in the order they came. Heroes stay known between lists, so the calls within a
 * test build on each other and cannot be reordered.
 */
namespace Kestrune.Tests.Client.Heroes;

public sealed class HeroMgrTests : ClientTest
{
    private const int Kai = 100001, Tink = 100002, Lira = 100003, Pino = 100004;

    private readonly List<string> _heard = [];

    public HeroMgrTests()
    {
        // The value is dropped because only the access counts: the manager has to exist before the
        // first list is received.
        _ = HeroMgr.Ins;
        EventDispatcher.AddEventListener<int, int>(EventID.HERO_LEVEL_UP, (hero, old) => _heard.Add($"level {hero} {old}"));
        EventDispatcher.AddEventListener<int, int>(EventID.HERO_STAR_UP, (hero, old) => _heard.Add($"star {hero} {old}"));
        EventDispatcher.AddEventListener<int, int>(EventID.HERO_DRESS, (_, hero) => _heard.Add($"dress {hero}"));
        EventDispatcher.AddEventListener<int, int>(EventID.SKILL_EQUIP, (skill, _) => _heard.Add($"on {skill}"));
        EventDispatcher.AddEventListener<int>(EventID.SKILL_DISBOARD, skill => _heard.Add($"off {skill}"));
        EventDispatcher.AddEventListener<int>(EventID.HERO_NEW_GET, hero => _heard.Add($"new {hero}"));
        Hear(Kai, Owned(Kai, 9), Owned(Tink, 20));
    }

    private static HeroItem Owned(int id, int level, int star = 0, int exp = 0) =>
        new() { ItemConfigId = id, Level = level, Star = star, Exp = exp };

    /// <summary>
    /// Clearing before Receive limits the result to this one list; an empty string means that
    /// nothing was announced.
    /// </summary>
    private string Hear(int dresses, params HeroItem[] heroes)
    {
        _heard.Clear();
        Receive(Game.HeroInfoList, new S2CHeroList { Dresses = dresses, Heros = { heroes } });
        return string.Join(", ", _heard);
    }

    [Fact]
    public void Lists_are_merged_and_announced_in_order()
    {
        Assert.Empty(_heard);
        // More experience at an unchanged level is announced as a level too, with 9 as the old
        // one.
        Assert.Equal($"level {Kai} 9", Hear(Kai, Owned(Kai, 9, exp: 100)));
        // The worn hero's skill comes on at level 10, so 9 to 10 brings both words.
        Assert.Equal($"level {Kai} 9, on {Kai}", Hear(Kai, Owned(Kai, 10)));
        // The order goes by kind of event, not by the list: Kai stands last in it and is heard
        // first. Lira and Pino are both new, but only Pino is announced.
        Assert.Equal($"level {Kai} 10, star {Tink} 0, dress {Tink}, off {Kai}, on {Tink}, new {Pino}",
            Hear(Tink, Owned(Lira, 1), Owned(Pino, 1), Owned(Tink, 20, star: 1), Owned(Kai, 11)));
        // Lira is at level 1, so Tink's skill goes off and none comes on.
        Assert.Equal($"dress {Lira}, off {Tink}", Hear(Lira));
        Assert.Equal($"level {Pino} 1", Hear(Lira, Owned(Kai, 12), Owned(Pino, 10)));
        // 43 is 12 + 20 + 1 + 10, with Tink kept from an earlier list.
        Assert.Equal((4, 43, 0), (HeroMgr.Ins.GetCurrentCount(), HeroMgr.Ins.GetHeroTotalLevel(), HeroMgr.Ins.GetEquipSkill()));
    }

    [Fact]
    public void The_stars_of_all_heroes_multiply()
    {
        Assert.Equal(10000, HeroMgr.Ins.GetAllHeroTupoAtkPercent());
        Hear(Kai, Owned(Kai, 60, star: 3), Owned(Lira, 20, star: 1));
        // In ten-thousandths; adding the two bonuses would give 12200 instead.
        Assert.Equal(12305, HeroMgr.Ins.GetAllHeroTupoAtkPercent());  // 1.15 × 1.07
    }

    /// <summary>
    /// The value that counts as not raised differs: 0, 100 or 10000. For the cooldown a lower
    /// number is the gain, so 8000 is listed.
    /// </summary>
    [Theory]
    [InlineData(AttrId.DodgeRate, 0, 1)]
    [InlineData(AttrId.SkillCdPercent, 10000, 8000)]
    [InlineData(AttrId.BaseAtkPercent, 100, 101)]
    [InlineData(AttrId.BossDmgPercent, 10000, 10001)]
    public void The_panel_lists_an_attribute_once_something_has_raised_it(int attrId, int hidden, int listed) =>
        Assert.Equal((false, true), (HeroAttributeList.IsListed(attrId, hidden), HeroAttributeList.IsListed(attrId, listed)));
}
