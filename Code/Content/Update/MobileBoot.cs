using System.Globalization;
using System.Text.Json;

namespace Velquor.Content;

/// <summary>The boot configuration, if this client has one, and the addresses that follow from it.</summary>
public static class MobileBoot
{
    /// <summary>The name of the configuration among the files that came with the client.</summary>
    public const string ResourceName = "VelquorMobileBoot";

    /// <summary>The environment variable that names another configuration file.</summary>
    public const string EnvVar = "VELQUOR_MOBILE_BOOT";

    private static MobileBootConfig? s_Config;
    private static bool s_Loaded;
    private static string s_Source = "";

    /// <summary>The accepted configuration, read at the first use; null without one.</summary>
    public static MobileBootConfig? Config
    {
        get
        {
            Load();
            return s_Config;
        }
    }

    public static bool Active => Config != null;

    /// <summary>Where the configuration came from: "env:" and the file, "resources", or "test".</summary>
    public static string Source
    {
        get
        {
            Load();
            return s_Source;
        }
    }

    /// <summary>Whether the machine is used by touch. The host may know better than the system's name.</summary>
    public static bool TouchPlatform { get; set; } = OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();

    /// <summary>Where launch tickets are given; empty without a site.</summary>
    public static string LaunchApiUrl => Join(Config?.siteUrl, "api/launch");

    /// <summary>The page with the newest client.</summary>
    public static string DownloadPageUrl => Join(Config?.siteUrl, "indir");

    /// <summary>The site's word on the newest Android client.</summary>
    public static string AndroidPointerUrl => Join(Config?.siteUrl, "android.json");

    /// <summary>An address below another one; empty when that one is, or without a configuration.</summary>
    public static string Join(string? root, string rel) => string.IsNullOrEmpty(root) || !Active ? "" : $"{root.TrimEnd('/')}/{rel}";

    /// <summary>What makes a configuration unfit; null when nothing does.</summary>
    public static string? Validate(MobileBootConfig? config) => config switch
    {
        null => "boş",
        _ when !IsHttps(config.siteUrl) => "siteUrl https olmalı: " + config.siteUrl,
        _ when !IsHttps(config.contentRoot) => "contentRoot https olmalı: " + config.contentRoot,
        _ when string.IsNullOrWhiteSpace(config.gateHost) => "gateHost boş",
        { gatePort: < 1 or > 65535 } => string.Create(CultureInfo.InvariantCulture, $"gatePort geçersiz: {config.gatePort}"),
        { channel: not ("stable" or "dev") } => "kanal stable|dev olmalı: " + config.channel,
        _ => null,
    };

    /// <summary>Whether nobody on the way can change what an address gives: https, or http to this machine.</summary>
    public static bool IsHttps(string? url) => Uri.TryCreate(url?.Trim(), UriKind.Absolute, out var uri)
        && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback);

    /// <summary>Takes a configuration as it is.</summary>
    public static void SetForTest(MobileBootConfig? config)
    {
        s_Config = config;
        s_Loaded = true;
        s_Source = config == null ? "" : "test";
    }

    /// <summary>Forgets the configuration, so that the next use reads it again.</summary>
    internal static void Forget()
    {
        SetForTest(null);
        s_Loaded = false;
    }

    private static void Load()
    {
        if (s_Loaded)
            return;
        s_Loaded = true;
        if (ReadText() is not { Length: > 0 } text)
            return;
        MobileBootConfig? config;
        try
        {
            config = JsonSerializer.Deserialize<MobileBootConfig>(text);
        }
        catch (JsonException e)
        {
            Log.error("Velquor: mobil açılış yapılandırması bozuk: {}", e.Message);
            return;
        }
        if (Validate(config) is { } reason)
        {
            Log.error("Velquor: mobil açılış yapılandırması geçersiz: {}", reason);
            return;
        }
        s_Config = config!;
        Log.info("Velquor: mobil açılış ({}): site {}, içerik {}, gate {}:{}, kanal {}",
            s_Source, s_Config.siteUrl, s_Config.contentRoot, s_Config.gateHost, s_Config.gatePort, s_Config.channel);
    }

    // A file that the variable names counts even when it is empty.
    private static string? ReadText()
    {
        var named = Environment.GetEnvironmentVariable(EnvVar) ?? "";
        return Read(named, "env:" + named, EnvVar) ?? Read(ContentFolders.InBuiltIn(ResourceName + ".json"), "resources", ResourceName);
    }

    private static string? Read(string file, string source, string name)
    {
        if (!File.Exists(file))
            return null;
        try
        {
            var text = File.ReadAllText(file);
            s_Source = source;
            return text;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.warn("Velquor: mobil açılış dosyası okunamadı ({}): {}", name, e.Message);
            return null;
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Forget();
        TouchPlatform = OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();
    }
}
