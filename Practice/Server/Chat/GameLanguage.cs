namespace Velquor.Practice.Server;

/// <summary>The language of the game on this machine. No message names it, but the server's players are all here, and so are the game's settings.</summary>
/// <param name="folder">Where the game keeps its settings; null when that is unknown.</param>
internal sealed class GameLanguage(string? folder)
{
    private const string Section = "[Velquor]", Key = "Language=";

    private readonly string? _options = folder == null ? null : Path.Combine(folder, "Option.ini");
    private DateTime _written = DateTime.FromFileTimeUtc(0); // what a file that is not there has
    private string? _language;

    /// <summary>As the settings have it now; null as long as they name none.</summary>
    public string? Now
    {
        get
        {
            if (_options == null || File.GetLastWriteTimeUtc(_options) is var written && written == _written)
                return _language;
            try
            {
                _language = Read(_options);
                _written = written;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // It has none yet, or is writing it just now
            }
            return _language;
        }
    }

    private static string? Read(string options)
    {
        var named = File.ReadLines(options).SkipWhile(line => !Begins(line, Section)).Skip(1)
            .TakeWhile(line => !line.StartsWith('[')).FirstOrDefault(line => Begins(line, Key));
        return named == null ? null : named[Key.Length..].Trim().Equals(Wording.Turkish, StringComparison.OrdinalIgnoreCase) ? Wording.Turkish : Wording.English;
    }

    private static bool Begins(string line, string with) => line.StartsWith(with, StringComparison.OrdinalIgnoreCase);
}
