using System.Diagnostics;
using System.Globalization;
using System.Net.NetworkInformation;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using SDL;

namespace Ombra;

/// <summary>The machine and its system.</summary>
public static unsafe class Platform
{
    private const string DeviceKey = "deviceId";

    private static readonly Lazy<string> ProcessorName = new(FindProcessor);

    /// <summary>The program first.</summary>
    public static string[] CommandLine { get; internal set; } = Environment.GetCommandLineArgs();

    /// <summary>Names this installation, by chance and not by anything of the machine. It stays as long as the preferences do.</summary>
    public static string DeviceId
    {
        get
        {
            if (Prefs.Text(DeviceKey) is { Length: > 0 } known)
                return known;
            var id = RandomNumberGenerator.GetHexString(32, lowercase: true);
            Prefs.Set(DeviceKey, id);
            Prefs.Save();
            return id;
        }
    }

    // Neutral words, not the host's name.
    public static string DeviceName => "PC";
    public static string DeviceModel => "PC";

    public static string Version { get; internal set; } =
        (Assembly.GetEntryAssembly() ?? typeof(Platform).Assembly).GetName().Version?.ToString(3) ?? "";

    public static bool IsMac { get; internal set; } = OperatingSystem.IsMacOS();

    /// <summary>Whether a network can be reached, and whether its data cost money.</summary>
    public static NetworkKind Network
    {
        get
        {
            var found = NetworkKind.None;
            try
            {
                foreach (var card in NetworkInterface.GetAllNetworkInterfaces())
                {
                    if (card.OperationalStatus == OperationalStatus.Down || card.NetworkInterfaceType is NetworkInterfaceType.Loopback or NetworkInterfaceType.Tunnel)
                        continue;
                    if (card.NetworkInterfaceType is not (NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2))
                        return NetworkKind.Local;
                    found = NetworkKind.Carrier;
                }
            }
            catch (NetworkInformationException)
            {
                return NetworkKind.Local; // who cannot ask still tries to connect
            }
            return found;
        }
    }

    /// <summary>0 to 1; -1 = unknown.</summary>
    public static float Battery
    {
        get
        {
            int percent;
            SDL3.SDL_GetPowerInfo(null, &percent);
            return percent < 0 ? -1 : percent / 100f;
        }
    }

    public static int MemoryMb => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    public static int Cores => Environment.ProcessorCount;
    public static string Processor => ProcessorName.Value;
    public static string System => RuntimeInformation.OSDescription;

    /// <summary>Whether this is a build for developers.</summary>
    public static bool Development { get; } = typeof(Platform).Assembly.GetCustomAttribute<AssemblyConfigurationAttribute>()?.Configuration == "Debug";

    /// <summary>Whether the device is used by touch. The start option "touch-device" makes a desktop one.</summary>
    public static bool Touch { get; set; } = Switch("touch-device");

    /// <summary>How hot the system says that the device is, 0 to 3; -1 = it does not say, as on every desktop.</summary>
    public static int Thermal { get; set; } = -1;

    /// <summary>An environment variable, its name in exactly this case.</summary>
    public static string? Env(string name)
    {
        // Windows itself does not care for the case.
        if (!OperatingSystem.IsWindows())
            return Environment.GetEnvironmentVariable(name);
        foreach (global::System.Collections.DictionaryEntry entry in Environment.GetEnvironmentVariables())
            if ((string)entry.Key == name)
                return (string?)entry.Value;
        return null;
    }

    /// <summary>Opens an absolute http or https address in the browser; false for anything else, and when there is no browser.</summary>
    public static bool OpenAddress(string address)
    {
        if (WebAddress(address) is { } checkedAddress && SDL3.SDL_OpenURL(checkedAddress))
            return true;
        EngineLog.Warn($"The address could not be opened: \"{address}\".");
        return false;
    }

    /// <summary>Tells the player why there is no window, in a box of the system's own; false when it has none.</summary>
    public static bool Alert(string title, string text) =>
        // On Linux that starts other programs, which without a screen only add complaints of their own.
        (!OperatingSystem.IsLinux() || AppWindow.HasScreen()) &&
        SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    /// <summary>Free bytes where the path lies; a failed query counts as enough.</summary>
    public static long FreeDisk(string path)
    {
        try
        {
            var there = Path.GetFullPath(path);
            while (there is not null && !Directory.Exists(there))
                there = Path.GetDirectoryName(there);
            return there is null ? long.MaxValue : new DriveInfo(there).AvailableFreeSpace;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return long.MaxValue;
        }
    }

    /// <summary>The address as the browser gets it; none when it is not an absolute one of the web.</summary>
    internal static string? WebAddress(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps) ? uri.AbsoluteUri : null;

    /// <summary>What follows "-name" on the command line.</summary>
    internal static string? Option(string name)
    {
        var at = Place(name);
        return at > 0 && at + 1 < CommandLine.Length ? CommandLine[at + 1] : null;
    }

    internal static bool Switch(string name) => Place(name) > 0;

    private static int Place(string name) => Array.FindIndex(CommandLine, 1, a => a.StartsWith('-') && a.TrimStart('-').Equals(name, StringComparison.OrdinalIgnoreCase));

    private static string FindProcessor()
    {
        const string field = "model name";
        try
        {
            if (OperatingSystem.IsLinux() && File.ReadLines("/proc/cpuinfo").FirstOrDefault(static l => l.StartsWith(field, StringComparison.Ordinal)) is { } line)
                return line[(line.IndexOf(':') + 1)..].Trim();
        }
        catch (IOException)
        {
            // The general name will do.
        }
        return Env("PROCESSOR_IDENTIFIER") ?? RuntimeInformation.ProcessArchitecture.ToString();
    }
}
