/*
 * Ties the flag buttons beneath it to onClick, which reads the flag as a command. An attrUp flag
 * becomes a request to PlayerMgr, while showPlayer writes the data PlayerMgr holds at that moment
 * into the text. The text is a snapshot: after a purchase it stays as it was until showPlayer is
 * pressed again.
 */
using System.Text;
using Google.Protobuf.Reflection;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Shows what the server says about the player, and buys attribute levels.</summary>
public sealed class LogicTest : UIParts
{
    private const int ShownAttributes = 32;

    public Text information = null!;

    protected override void Awake()
    {
        base.Awake();
        // Buttons that are hidden now are included, because listeners are added only here.
        foreach (FlagButton button in GameObject.GetComponentsInChildren<FlagButton>(includeInactive: true))
            button.onClick.AddListener((flag, _) => onClick(flag));
    }

    public void onClick(string name)
    {
        LogUtil.Debug($"onClick: {name}");
        // A table rather than a cut prefix, since the names differ: attrUp_twoHitRate asks for
        // doubleHitRate. An unknown flag gives null and buys nothing.
        string? attribute = name switch
        {
            "attrUp_att" => "attack",
            "attrUp_hp" => "hp",
            "attrUp_restoreHp" => "restoreHp",
            "attrUp_atkSpeed" => "atkSpeed",
            "attrUp_critRate" => "critRate",
            "attrUp_critDamage" => "critDmgPercent",
            "attrUp_twoHitRate" => "doubleHitRate",
            "attrUp_triHitRate" => "tripleHitRate",
            _ => null,
        };
        if (attribute != null) PlayerMgr.Ins.ReqPlayerUpAttr(attribute);
        else if (name == "showPlayer" && PlayerMgr.Ins.PlayerInfo is { } player) information.Content = playerInfo(player);
    }

    /// <summary>Profile, levels and attributes, two in a line.</summary>
    private static string playerInfo(S2CPlayerInfo player)
    {
        PlayerInfo profile = player.PlayerInfo;
        AttrsLevel levels = player.AttrsLevel;
        var text = new StringBuilder();
        Write(("Id", profile.PlayerId), ("Level", profile.Level), ("Name", profile.Name),
            ("Coin", profile.Coin), ("Diamond", profile.Diamond), ("Exp", profile.Exp));
        // Six entries already end in a line break, so this one leaves an empty line between the
        // blocks.
        text.Append('\n');
        Write(("AtkLevel", levels.AtkLevel), ("HpLevel", levels.HpLevel),
            ("RestoreHpLevel", levels.RestoreHpLevel), ("AtkSpeedLevel", levels.AtkSpeedLevel),
            ("CritRateLevel", levels.CritRateLevel), ("CritDamageLevel", levels.CritDamageLevel),
            ("TwoHitRateLevel", levels.TwoHitRateLevel), ("TriHitRateLevel", levels.TriHitRateLevel));
        text.Append('\n');
        // Read from the message's descriptor, so a new field shows up by itself while it is among
        // the first 32 by number.
        var attributes = AttrSet.Descriptor.Fields.InFieldNumberOrder().Take(ShownAttributes);
        Write([.. attributes.Select(field => (Capital(field), field.Accessor.GetValue(levels.AttrSet)))]);
        return text.ToString();

        void Write(params (string Name, object Value)[] entries)
        {
            // Even indexes end in a tab and odd ones in a line break, so an odd count leaves its
            // last line open.
            for (int i = 0; i < entries.Length; i++) text.Append($"{entries[i].Name}:{entries[i].Value}{(i % 2 == 0 ? '\t' : '\n')}");
        }
    }

    private static string Capital(FieldDescriptor field) => char.ToUpperInvariant(field.Name[0]) + field.Name[1..];
}
