namespace Kestrune.Tests;

/// <summary>
/// A test that fails on every logged error that it did not expect. Handlers, listeners and the server catch what is thrown in
/// them and only log it, so nothing else would notice.
/// </summary>
[LoggedErrors]
public abstract class StrictTest
{
    protected StrictTest() => LoggedErrors.Forget();

    protected static int ErrorCount => LoggedErrors.Count;

    /// <summary>Errors that hold this text are meant, and at least one must come.</summary>
    protected static void ExpectError(string text) => LoggedErrors.Expect(text);

    /// <summary>Errors that hold this text may come or not.</summary>
    protected static void AllowError(string text) => LoggedErrors.Allow(text);
}
