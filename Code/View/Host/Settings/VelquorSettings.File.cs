using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Velquor.View;

// The settings in their file.
public sealed partial class VelquorSettings
{
    private const string FileName = "settings.json";

    // The player's keys stand in the file as they are, not as codes of their characters.
    private static readonly SettingsJson s_Readable = new(new JsonSerializerOptions(SettingsJson.Default.Options) { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping });

    private static bool s_Loaded;

    // The file is there and holds something that nobody could read or put aside, so it is not written.
    private static bool s_bUnread;

    // What this game has read or written last. Only what differs from it is written: another running game may have changed the rest.
    private static JsonObject? s_Stored;

    /// <summary>The folder of the player's files.</summary>
    public static string UserDataDir => Files.Data;

    public static string FilePath => Path.Combine(UserDataDir, FileName);

    /// <summary>Loads the settings unless that was done before.</summary>
    public static void EnsureLoaded()
    {
        if (!s_Loaded)
            Load();
    }

    /// <summary>Reads the settings, completes them, and lets the command line change them.</summary>
    public static void Load()
    {
        s_Loaded = true;
        s_bUnread = false;
        var existed = File.Exists(FilePath);
        try
        {
            if (existed)
                Current = Parse(File.ReadAllText(FilePath));
            else if (MobileBoot.TouchPlatform)
                Current = new VelquorSettings { quality = "orta", frameLimit = 30 };
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Warn("[Velquor] settings.json okunamadı (varsayılan): " + e.Message);
            LostSettings.Add(FilePath);
            s_bUnread = e is not JsonException || !SetAside();
            Current = new VelquorSettings();
        }
        s_Stored = ToNode(Current);
        MergeVolumes(Current);
        VelquorGraphics.MigrateOrDetect(Current, existed);
        s_Own = ToNode(Current);
        ApplySwitches(Platform.CommandLine);
        s_ForRun = ToNode(Current);
    }

    /// <summary>Writes what has changed. In safe mode the file stays as it is. A failure is told to the player.</summary>
    public static void Save()
    {
        if (SafeMode)
            return;
        try
        {
            if (s_bUnread)
                throw new IOException("it could not be read before");
            var now = ToNode(Current);
            PutOwnBack(now, s_ForRun, s_Own);
            var whole = ReadOthers() is { } others ? Merge(now, others) : now;
            Files.Replace(FilePath, JsonSerializer.SerializeToUtf8Bytes(whole, s_Readable.JsonObject));
            s_Stored = now;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warn("[Velquor] settings.json yazılamadı: " + e.Message);
            CUIOption.NoteNotSaved();
        }
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        Current = new VelquorSettings();
        s_Loaded = false;
        s_bUnread = false;
        s_Stored = s_Own = s_ForRun = null;
        SafeMode = false;
    }

    /// <summary>The settings that a text holds; the usual ones for an empty text.</summary>
    /// <exception cref="JsonException">It holds none.</exception>
    internal static VelquorSettings Parse(string text) =>
        (string.IsNullOrWhiteSpace(text) ? null : JsonSerializer.Deserialize(text, SettingsJson.Default.VelquorSettings)) ?? new VelquorSettings();

    private static JsonObject ToNode(VelquorSettings settings) =>
        JsonSerializer.SerializeToNode(settings, SettingsJson.Default.VelquorSettings)!.AsObject();

    // Once the game's options had volumes of their own, and both were multiplied.
    private static void MergeVolumes(VelquorSettings settings)
    {
        if (settings.volumesMerged)
            return;
        settings.volumesMerged = true;
        var options = CIni.Read(OmbraOptionWindow.IniPath);
        var sounds = Share("EffectVolume");
        settings.musicVolume *= Share("BGMVolume");
        settings.sfxVolume *= sounds;
        settings.uiVolume *= sounds;
        settings.ambientVolume *= sounds;

        float Share(string key) => Math.Clamp(options.GetInt("Sound", key, 100), 0, 100) / 100f;
    }

    // What the file holds now; null when it holds no settings.
    private static JsonObject? ReadOthers()
    {
        try
        {
            return File.Exists(FilePath) ? ToNode(Parse(File.ReadAllText(FilePath))) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static JsonObject Merge(JsonObject now, JsonObject others)
    {
        var whole = now.DeepClone().AsObject();
        KeepOthers(whole, s_Stored, others);
        return whole;

        static void KeepOthers(JsonObject ours, JsonObject? stored, JsonObject others)
        {
            foreach (var (key, other) in others)
            {
                if (ours[key] is JsonObject inner && other is JsonObject theirs)
                    KeepOthers(inner, stored?[key] as JsonObject, theirs);
                else if (stored != null && JsonNode.DeepEquals(ours[key], stored[key]))
                    ours[key] = other?.DeepClone();
            }
        }
    }

    private static bool SetAside()
    {
        try
        {
            File.Move(FilePath, FilePath + ".damaged", overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    [JsonSourceGenerationOptions(IncludeFields = true, WriteIndented = true)]
    [JsonSerializable(typeof(VelquorSettings))]
    [JsonSerializable(typeof(JsonObject))]
    private sealed partial class SettingsJson : JsonSerializerContext;
}
