using System.Text.Json;
using System.Text.Json.Serialization;

namespace Velquor.Practice.Server;

/// <summary>Reads and writes the server's files.</summary>
internal static class JsonFile
{
    private static readonly JsonSerializerOptions s_options = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        WriteIndented = true,
    };

    private static readonly JsonSerializerOptions s_lenient = new(s_options) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Skip };

    /// <summary>The content of one of the realm's own files. A mistake there, as a name that nothing here has, is an error that names the source.</summary>
    public static T Read<T>(string path) => Read<T>(path, s_options, "Practice/Content/server/" + Path.GetFileName(path));

    private static T Read<T>(string path, JsonSerializerOptions options, string name)
    {
        try
        {
            // As text: the reader takes no bytes with the mark that some editors put before them.
            return JsonSerializer.Deserialize<T>(File.ReadAllText(path), options) ?? throw new JsonException("It is empty.");
        }
        catch (JsonException e)
        {
            // The reader counts lines from 0, and tells that at the end of its text.
            var line = e.LineNumber is { } before ? $"line {before + 1}: " : "";
            throw new InvalidDataException($"{name} is damaged: {line}{e.Message.Split(" Path: ")[0]}", e);
        }
    }

    /// <summary>
    /// The content of a file that the server has written itself; of a damaged one the error also tells the way out. Another version may have
    /// kept more: that stays in a copy beside the file, which loses it when it is next written.
    /// </summary>
    public static T ReadKept<T>(string path)
    {
        try
        {
            return Read<T>(path, s_options, path);
        }
        catch (InvalidDataException)
        {
            return ReadOfOtherVersion<T>(path);
        }
    }

    private static T ReadOfOtherVersion<T>(string path)
    {
        T content;
        try
        {
            content = Read<T>(path, s_lenient, path);
        }
        catch (InvalidDataException e)
        {
            throw new InvalidDataException($"{e.Message}\nPut a copy of it back, or move it away: what it kept then begins anew.", e);
        }
        var copy = path + ".before";
        File.Copy(path, copy, overwrite: true);
        Log.warn("{} is of another version of the realm. What this one does not know stays in {}", path, copy);
        return content;
    }

    /// <summary>Writes a file whole: a crash leaves the old one or the new one.</summary>
    public static void Write<T>(string path, T content)
    {
        using (var file = File.Create(path + ".tmp"))
        {
            JsonSerializer.Serialize(file, content, s_options);
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".tmp", path, overwrite: true);
    }
}
