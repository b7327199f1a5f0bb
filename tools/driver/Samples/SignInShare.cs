namespace Kestrune.Driver;

/// <summary>Signed in for good, or the window would cover every scene that comes back on another day.</summary>
internal sealed class SignInShare : SampleShare
{
    protected override void Add(Player player, Sample sample) => player.Get<SignIn>().LastDay = int.MaxValue;
}
