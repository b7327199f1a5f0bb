using System.Net;
using System.Runtime.CompilerServices;

// There is one world and one log in a process, so its tests take turns; ./test runs several processes.
[assembly: CollectionBehavior(CollectionBehavior.CollectionPerAssembly)]

namespace Kestrune.Tests;

internal static class TestRun
{
    [ModuleInitializer]
    internal static void Begin()
    {
        // Effects and scenes of the content use the client's components, whichever test comes first.
        AppLauncher.Prepare();
        // Many players have a proxy, which can't find a server on their own machine.
        HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:9");
        Log.Output = Keep;
        Log.Written += LoggedErrors.Hear;
    }

    /// <summary>Many tests provoke errors on purpose, so the log is only shown with a test that failed.</summary>
    private static void Keep(string line)
    {
        try { TestContext.Current.TestOutputHelper?.WriteLine(line); }
        catch (InvalidOperationException) { } // a worker that outlived its test
    }
}
