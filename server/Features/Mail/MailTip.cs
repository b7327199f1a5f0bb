namespace Kestrune.Server;

/// <summary>The refusals that only the rules of the mailbox have.</summary>
internal enum MailTip
{
    Gone = 5001,
    NothingToClaim = 5002,
    NothingToDelete = 5003,
}
