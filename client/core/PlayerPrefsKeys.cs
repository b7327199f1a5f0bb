namespace Kestrune.Client;

public static class PlayerPrefsKeys
{
    /// <summary>Followed by the kind of question that the player silenced for a day.</summary>
    public const string MentionTypeHeadKey = "Kestrune_OkBox_Mention_";

    /// <summary>Followed by the player's id: "attribute_value_end" of the flying chest's bonus, which the server does not keep.</summary>
    public const string ChestBonusHeadKey = "Kestrune_ChestBonus_";
}
