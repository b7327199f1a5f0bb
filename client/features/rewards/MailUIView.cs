namespace Kestrune.Client;

/// <summary>The mailbox.</summary>
public sealed class MailUIView : PendingView;
