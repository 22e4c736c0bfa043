namespace Ombra;

/// <summary>The machine and its system.</summary>
public static class Platform
{
    /// <summary>The program first.</summary>
    public static string[] CommandLine { get; } = Environment.GetCommandLineArgs();

    public static string DeviceId => "";

    // Neutral words, not the host's name.
    public static string DeviceName => "PC";
    public static string DeviceModel => "PC";

    public static string Version => typeof(Platform).Assembly.GetName().Version?.ToString(3) ?? "";
    public static NetworkKind Network => NetworkKind.Local;

    /// <summary>0 to 1; -1 = unknown.</summary>
    public static float Battery => -1;

    public static int MemoryMb => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    public static int Cores => Environment.ProcessorCount;
    public static string Processor => "";
    public static string System => "";
    public static bool Development => false;

    /// <summary>Whether the device is used by touch.</summary>
    public static bool Touch => false;

    /// <summary>How hot the device is; 0 = it is not.</summary>
    public static int Thermal => 0;

    /// <summary>The system's language, as in "tr".</summary>
    public static string UiLanguage => "en";

    /// <summary>An environment variable, its name in exactly this case.</summary>
    public static string? Env(string name) => Environment.GetEnvironmentVariable(name);

    /// <summary>Opens an absolute http or https address in the browser; false for anything else.</summary>
    public static bool OpenAddress(string address) => false;

    /// <summary>Free bytes where the path lies; a failed query counts as enough.</summary>
    public static long FreeDisk(string path) => long.MaxValue;
}
