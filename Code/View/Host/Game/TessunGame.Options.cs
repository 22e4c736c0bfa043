namespace Velquor.View;

// The start options.
public sealed partial class TessunGame
{
    private const string EnvPrefix = "VELQUOR_";

    /// <summary>What follows "-name" on the command line, in any case; else the environment variable "VELQUOR_name"; else null.</summary>
    public static string? CommandArg(string name) =>
        CommandLine.After("-" + name) ?? (Platform.Env(EnvPrefix + name) is { Length: > 0 } value ? value : null);
}
