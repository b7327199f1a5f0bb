using System.Reflection;

namespace Kestrune.Studio;

/// <summary>A view that reads parameters names some, so that tests and the studio can open it.</summary>
internal sealed class ViewsNameSampleArgs : Check
{
    public override IEnumerable<string> Faults(Content content) =>
        from view in Views.All
        where ReadsArguments(view) && Views.New(view).SampleArgs.Length == 0
        select $"{view.Name}  reads parameters, but names no {nameof(UIContainer.SampleArgs)} to open it with";

    /// <summary>Whether Open takes an element of its array by a fixed number, which is how every view reads its parameters.</summary>
    private static bool ReadsArguments(Type view)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public;
        const byte firstArgument = 0x03, zero = 0x16, eight = 0x1e, element = 0x9a;
        byte[] code = view.GetMethod("Open", own, [typeof(object[])])?.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (int i = 2; i < code.Length; i++)
            if (code[i - 2] == firstArgument && code[i - 1] is >= zero and <= eight && code[i] == element) return true;
        return false;
    }
}
