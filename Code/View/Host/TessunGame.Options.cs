namespace Velquor.View;

// The start options.
public sealed partial class TessunGame
{
    private const string EnvPrefix = "VELQUOR_";

    /// <summary>What follows "-name" on the command line, in any case; else the environment variable "VELQUOR_name"; else null.</summary>
    public static string? CommandArg(string name) => CommandArg(name, Platform.CommandLine, Platform.Env);

    internal static string? CommandArg(string name, ReadOnlySpan<string> commandLine, Func<string, string?> environment)
    {
        for (var i = 1; i < commandLine.Length - 1; i++) // the first is the program
        {
            if (commandLine[i] is ['-', .. var option] && option.Equals(name, StringComparison.OrdinalIgnoreCase))
                return commandLine[i + 1];
        }
        return environment(EnvPrefix + name) is { Length: > 0 } value ? value : null;
    }
}
