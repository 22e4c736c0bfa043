using System.Diagnostics;

namespace Velquor.Tests;

/// <summary>This test program, started once more and killed at the end of the block.</summary>
internal sealed class SecondRun : IDisposable
{
    private readonly Process process;

    /// <param name="variable">Tells the second run by its environment what it is for.</param>
    public SecondRun(string variable, string value, params string[] arguments)
    {
        var how = new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardInput = true, RedirectStandardOutput = true };
        how.Environment[variable] = value;
        process = Process.Start(how)!;
    }

    /// <summary>In the second run: done when the first one is gone, however that ended, since then nobody is left to kill this one.</summary>
    public static Task CallerGone() => Console.OpenStandardInput().ReadAsync(new byte[1]).AsTask();

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
    }
}
