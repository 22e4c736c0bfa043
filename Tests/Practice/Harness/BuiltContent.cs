using System.Diagnostics;

namespace Velquor.Tests.Practice;

/// <summary>The practice realm's content beside the client's program, built when something changed.</summary>
internal static class BuiltContent
{
    private static readonly Lazy<string> s_folder = new(Build);

    public static string Folder => s_folder.Value;

    private static string Build()
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "content");
        if (Environment.GetEnvironmentVariable("TEST_CONTENT_BUILT") == "1") // by ./test, once for all its processes
            return folder;
        using var builder = Process.Start(Path.Combine(AppContext.BaseDirectory, "PracticeBuilder"), [ContentSources.Folder, folder]);
        builder.WaitForExit();
        Assert.Equal(0, builder.ExitCode);
        return folder;
    }
}
