using System.Buffers;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Velquor.View;

// The files. A newer version may have written more into one than is known here: that stays in it.
public sealed partial class WindowLayoutStore
{
    private static readonly JsonSerializerOptions s_json = new() { IncludeFields = true, WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    // What one of the systems refuses, so that a file has the same name on all of them.
    private static readonly SearchValues<char> s_unfit = SearchValues.Create([.. "<>:\"/\\|?*", .. Enumerable.Range(0, 32).Select(static code => (char)code)]);

    private Task _writing = Task.CompletedTask;
    private bool _warned;

    public static string Folder => Path.Combine(Files.Data, "Layout");

    /// <summary>The file of a character.</summary>
    public static string PathFor(string character) => Path.Combine(Folder, Sanitize(character) + ".json");

    /// <summary>A name that files can have; ordinary ones stay as they are.</summary>
    public static string Sanitize(string name)
    {
        if (name.Length == 0)
            return "_";
        var safe = name.ToCharArray();
        foreach (ref var letter in safe.AsSpan())
        {
            if (s_unfit.Contains(letter))
                letter = '_';
        }
        return UserFiles.NoDevice(new string(safe));
    }

    /// <summary>Waits until everything is on the disk.</summary>
    public void Flush() => _writing.Wait();

    /// <summary>Writes the character's file beside the game.</summary>
    public void Write()
    {
        if (_data == null || _character.Length == 0)
            return;
        (_data.character, _data.version) = (_character, Math.Max(_data.version, Version));
        var content = JsonSerializer.SerializeToUtf8Bytes(_data, s_json);
        var path = PathFor(_character);
        _writing = _writing.ContinueWith(_ => Save(path, content), TaskScheduler.Default);
    }

    private void Save(string path, byte[] content)
    {
        try
        {
            Files.Replace(path, content);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Warn($"yazılamadı {path}: {e.Message}");
        }
    }

    private FileData Read()
    {
        Flush();
        var path = PathFor(_character);
        try
        {
            if (File.Exists(path) && JsonSerializer.Deserialize<FileData>(File.ReadAllBytes(path), s_json) is { } data)
                return data;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            Warn($"okunamadı {path}: {e.Message}");
        }
        return new FileData();
    }

    private void Warn(string message)
    {
        if (_warned)
            return;
        _warned = true;
        Log.warn("Velquor yerleşim deposu: {}", message);
    }

    /// <summary>A file, in the order of its lines.</summary>
    private sealed class FileData
    {
        public int version = Version;
        public string character = "";
        public int refHeight = (int)Dock.ReferenceHeight;
        public List<Entry>? windows;

        [JsonExtensionData] public Dictionary<string, JsonElement>? Unknown { get; set; }
    }

    /// <summary>A window with its dock.</summary>
    private sealed class Entry
    {
        public string id = "";
        public int edge;
        public float nx = 0.5f, ny = 0.5f, ox, oy;

        [JsonExtensionData] public Dictionary<string, JsonElement>? Unknown { get; set; }

        public void Take(Entry other)
        {
            edge = other.edge;
            nx = other.nx;
            ny = other.ny;
            ox = other.ox;
            oy = other.oy;
        }
    }
}
