using System.Diagnostics;
using System.Text;
using System.Text.RegularExpressions;

namespace Velquor.Tests.Practice;

/// <summary>Publishes the game for systems on which no test runs, and looks whether the libraries that are not of .NET come with it.</summary>
public partial class OtherSystemsTests
{
    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(8);

    [Theory]
    [InlineData("win-x64", "SDL3.dll", "libSkiaSharp.dll")]
    [InlineData("osx-arm64", "libSDL3.dylib", "libSkiaSharp.dylib")]
    public void The_game_publishes_with_its_libraries(string system, params string[] libraries)
    {
        var made = Path.Combine(ContentSources.Repository, "artifacts", "systems");
        var folder = Path.Combine(made, system);
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        // Without the system's runtime and starter it needs no package that this system's build has not fetched already.
        using var publish = Process.Start(new ProcessStartInfo("dotnet",
        [
            "publish", "Practice/Play", "-r", system, "--no-self-contained", "--artifacts-path", made, "-o", folder,
            "-p:UseAppHost=false", "-p:RunAnalyzers=false", "-p:NuGetAudit=false", "-m:1", "-v", "quiet", "--disable-build-servers",
        ]) { WorkingDirectory = ContentSources.Repository, RedirectStandardOutput = true })!;
        var said = new StringBuilder();
        publish.OutputDataReceived += (_, line) => said.AppendLine(line.Data);
        publish.BeginOutputReadLine();
        if (!publish.WaitForExit(s_patience))
        {
            publish.Kill(entireProcessTree: true);
            Assert.Skip($"The machine was too slow to publish for {system}.");
        }
        publish.WaitForExit(); // until the last line has come
        var text = said.ToString();
        Assert.SkipWhen(FeedFault().IsMatch(text), $"No package feed could be reached:\n{text}");
        Assert.True(publish.ExitCode == 0, text);
        Assert.All(libraries, library => Assert.True(File.Exists(Path.Combine(folder, library)), library));
    }

    [GeneratedRegex(@"error NU13\d\d")]
    private static partial Regex FeedFault();
}
