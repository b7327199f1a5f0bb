namespace Kestrune.Client;

public static class PlayerPrefsKeys
{
    /// <summary>Followed by the kind of question that the player silenced for a day.</summary>
    public const string MentionTypeHeadKey = "Kestrune_OkBox_Mention_";
}
