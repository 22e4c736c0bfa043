/*
 * Turns the overrides of an asset's bindings into JSON and back. Write emits a record for each
 * binding whose Override is set; Read returns the paths by binding id and applies nothing itself.
 * Both rely on the same property names and on the word "null" for no override, so they must change
 * together.
 */
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Ombra;

/// <summary>The text form of the player's changes to bindings: one record for each changed binding.</summary>
internal static class OverridesJson
{
    // An override of what the engine has not got reads so.
    private const string None = "null";

    private static readonly JsonWriterOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    internal static string Write(ActionAsset asset)
    {
        using var text = new MemoryStream();
        using (var json = new Utf8JsonWriter(text, Plain))
        {
            json.WriteStartObject();
            json.WriteStartArray("bindings");
            foreach (var action in asset.Maps.SelectMany(static m => m.Actions))
                foreach (var binding in action.Bindings)
                {
                    // Only null is skipped: an empty override means a cleared binding and has to
                    // be kept.
                    if (binding.Override is not { } path)
                        continue;
                    json.WriteStartObject();
                    json.WriteString("action", action.Path);
                    json.WriteString("id", binding.Id.ToString());
                    json.WriteString("path", path);
                    json.WriteString("interactions", None);
                    json.WriteString("processors", None);
                    json.WriteEndObject();
                }
            json.WriteEndArray();
            json.WriteEndObject();
        }
        // The writer is disposed by now, which flushed it; the buffer can be longer than the text,
        // hence the length.
        return Encoding.UTF8.GetString(text.GetBuffer(), 0, (int)text.Length);
    }

    /// <summary>The changed paths by the bindings' ids.</summary>
    internal static Dictionary<Guid, string> Read(string text)
    {
        // When an id comes twice, the later record wins.
        var paths = new Dictionary<Guid, string>();
        try
        {
            using var json = JsonDocument.Parse(text);
            foreach (var binding in json.RootElement.GetProperty("bindings").EnumerateArray())
                if (binding.GetProperty("path").GetString() is { } path and not None)
                    paths[Guid.Parse(binding.GetProperty("id").GetString()!)] = path;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or KeyNotFoundException or ArgumentNullException)
        {
            // A malformed id is not in the filter, as Guid.Parse throws a FormatException of its
            // own.
            throw new FormatException($"This holds no changed bindings: {e.Message}", e);
        }
        return paths;
    }
}
