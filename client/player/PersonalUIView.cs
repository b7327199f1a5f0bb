namespace Kestrune.Client;

public sealed class PersonalUIView : PendingView;
