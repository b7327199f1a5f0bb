namespace Kestrune.Data;

/// <summary>The numbers with which the client says what it wants of the idle reward.</summary>
public static class IdleRequest
{
    // What it asks to be told.
    public const int Times = 0, Amounts = 1;

    // What it asks to be given.
    public const int Gathered = 0, Extra = 1;
}
