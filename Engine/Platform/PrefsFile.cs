/*
 * Turns the dictionary of Prefs into a JSON file and back. Prefs.Save reads the file afresh, puts
 * its changed keys into the result and hands that to TryWrite, so a false from TryRead stops the
 * save before anything is overwritten. Nothing is kept between calls, and the path follows
 * Files.Data each time. Failures of input or output end as a log entry and false, not as an
 * exception.
 */
using System.Buffers;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Ombra;

/// <summary>The preferences as one JSON object. Texts and numbers stand as they are, bytes as {"base64": "..."}.</summary>
internal static class PrefsFile
{
    private const string Base64 = "base64";

    private static readonly JsonWriterOptions Look = new() { Indented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private static string Place => Path.Combine(Files.Data, "prefs.json");

    /// <summary>False when the file is there and cannot be read: then it must not be written either. A damaged file is put aside.</summary>
    internal static bool TryRead(out Dictionary<string, object> values)
    {
        // Made before anything can fail: Prefs takes the dictionary even when the answer is false.
        values = new Dictionary<string, object>(StringComparer.Ordinal);
        var place = Place;
        try
        {
            if (!File.Exists(place))
                return true;
            using var json = JsonDocument.Parse(File.ReadAllBytes(place));
            foreach (var entry in json.RootElement.EnumerateObject())
                if (Value(entry.Value) is { } value)
                    values[entry.Name] = value;
            return true;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or FormatException)
        {
            // A root that is no object and bad base64 land here like broken JSON. What was read
            // before the fault goes too, so no half set is used.
            values.Clear();
            return PutAside(place, e);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The preferences could not be read, so they are not written either: {e.Message}");
            return false;
        }
    }

    internal static bool TryWrite(Dictionary<string, object> values)
    {
        var bytes = new ArrayBufferWriter<byte>();
        using (var json = new Utf8JsonWriter(bytes, Look))
        {
            json.WriteStartObject();
            foreach (var (key, value) in values)
                Write(json, key, value);
            json.WriteEndObject();
        }
        try
        {
            // The content goes to a copy that is then moved into place, so a failed write leaves
            // the old preferences whole.
            Files.Replace(Place, bytes.WrittenSpan, ownerOnly: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The preferences could not be written: {e.Message}");
            return false;
        }
    }

    /// <summary>
    /// Null makes TryRead skip the entry, as for true, 1.5 or 3000000000, which is beyond an int.
    /// The next save then writes the file without it.
    /// </summary>
    private static object? Value(JsonElement json) => json.ValueKind switch
    {
        JsonValueKind.String => json.GetString(),
        JsonValueKind.Number when json.TryGetInt32(out var number) => number,
        JsonValueKind.Object when json.TryGetProperty(Base64, out var bytes) => bytes.GetBytesFromBase64(),
        _ => null,
    };

    /// <summary>
    /// The types here must match those of Value; a value of any other type is left out without a
    /// word.
    /// </summary>
    private static void Write(Utf8JsonWriter json, string key, object value)
    {
        switch (value)
        {
            case string text:
                json.WriteString(key, text);
                break;
            case int number:
                json.WriteNumber(key, number);
                break;
            case byte[] bytes:
                json.WriteStartObject(key);
                json.WriteBase64String(Base64, bytes);
                json.WriteEndObject();
                break;
        }
    }

    /// <summary>
    /// True once the place is free, so that TryRead reports an empty but writable set. An earlier
    /// damaged file is replaced.
    /// </summary>
    private static bool PutAside(string place, Exception why)
    {
        try
        {
            File.Move(place, $"{place}.damaged", overwrite: true);
            EngineLog.Error($"The preferences are damaged and start afresh; the old file is kept as \"{place}.damaged\": {why.Message}");
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The preferences are damaged and could not be put aside: {e.Message}");
            return false;
        }
    }
}
