namespace Kestrune.Client;

public enum OkBoxType
{
    OK = 0,
    OK_CANCEL = 1,
}

/// <summary>Kinds of questions that a player may silence for a day. None is always asked.</summary>
public enum OkBoxMentionType
{
    None = 0,
}
