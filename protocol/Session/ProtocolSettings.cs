using System.Text.Json;

namespace Velquor.Protocol;

/// <summary>The words of <c>protocol.json</c>, which client and server read from their own program folder.</summary>
public sealed class ProtocolSettings
{
    private static readonly Lazy<ProtocolSettings> s_current = new(() => Load(Path.Combine(AppContext.BaseDirectory, "protocol.json")));

    private static readonly JsonSerializerOptions s_options = new() { ReadCommentHandling = JsonCommentHandling.Skip };

    /// <summary>The settings of this program, read once.</summary>
    public static ProtocolSettings Current => s_current.Value;

    public required string ConnectionKey { get; init; }
    public required string LabelPrefix { get; init; }
    public required string SequencedMarker { get; init; }
    public required string ClientToServerEncryption { get; init; }
    public required string ClientToServerAuthentication { get; init; }
    public required string ServerToClientEncryption { get; init; }
    public required string ServerToClientAuthentication { get; init; }
    public required string RememberedLogInText { get; init; }

    /// <summary>Reads a settings file; a missing, damaged or incomplete one is an error that names the file.</summary>
    public static ProtocolSettings Load(string path)
    {
        try
        {
            return JsonSerializer.Deserialize<ProtocolSettings>(File.ReadAllBytes(path), s_options)
                ?? throw new JsonException("empty");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            throw new InvalidDataException($"The protocol settings \"{path}\" cannot be read: {e.Message} Install the game again.", e);
        }
    }
}
