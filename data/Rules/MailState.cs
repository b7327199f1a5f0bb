namespace Kestrune.Data;

/// <summary>How far the player has got with a mail.</summary>
public static class MailState
{
    public const int New = 0, Read = 1, Claimed = 2;
}
