using System.Text.Json;

namespace Velquor.Practice.Server;

/// <summary>
/// The files of accounts and clans. What a message or a moment of the world changes is written together, once all of it is done: whenever the server
/// is killed, it starts again with the whole of it or with nothing.
/// </summary>
internal sealed class KeptFiles
{
    private const string JournalName = "journal.json";

    private readonly string _folder;

    // By the names of the files: what no file has yet, and what the journal has until each is in its own file.
    private readonly Dictionary<string, object> _changed = [];
    private Dictionary<string, object> _joined = [];

    private bool _hasNews, _hasFailed;

    /// <summary>Completes the files when the server was killed while it wrote them.</summary>
    public KeptFiles(string folder)
    {
        _folder = Directory.CreateDirectory(folder).FullName;
        if (!File.Exists(PathOf(JournalName)))
            return;
        foreach (var (name, content) in Entries(JsonFile.ReadKept<JsonElement>(PathOf(JournalName))))
            JsonFile.Write(PathOf(name), content);
        File.Delete(PathOf(JournalName));
    }

    /// <summary>Whether all that was to be written is in a file.</summary>
    public bool IsKept => !_hasFailed || _changed.Count == 0;

    /// <summary>Called before each write. Tests look at the folder there: a kill would leave it so.</summary>
    internal Action? Writing { get; set; }

    public string PathOf(string name) => Path.Combine(_folder, name);

    public string[] Find(string pattern) => Directory.GetFiles(_folder, pattern);

    /// <summary>Has the next <see cref="Keep"/> write a file, with what it then holds.</summary>
    public void Change(string name, object content)
    {
        _changed[name] = content;
        _hasNews = true;
    }

    /// <summary>Takes a change back that nobody was told of.</summary>
    public void Forget(string name) => _changed.Remove(name);

    /// <summary>Writes what has changed. False when it cannot: then the next change tries it again, and <see cref="KeepAgain"/>.</summary>
    public bool Keep()
    {
        if (!_hasNews)
            return IsKept;
        _hasNews = false;
        _hasFailed = !(_joined.Count == 0 && _changed.Count < 2 ? _changed.All(Write) : WriteTogether());
        if (!_hasFailed)
            _changed.Clear();
        return IsKept;
    }

    public void KeepAgain()
    {
        _hasNews |= _changed.Count + _joined.Count > 0;
        Keep();
    }

    // The journal holds over the other files at the next start, so while it may exist every change goes through it.
    private bool WriteTogether()
    {
        var all = new Dictionary<string, object>(_joined);
        foreach (var (name, content) in _changed)
            all[name] = content;
        if (!TryWrite(JournalName, path => JsonFile.Write(path, all)))
            return false;
        _joined = all;
        if (all.All(Write) && TryWrite(JournalName, File.Delete))
            _joined = [];
        return true;
    }

    private bool Write(KeyValuePair<string, object> file) => TryWrite(file.Key, path => JsonFile.Write(path, file.Value));

    private bool TryWrite(string name, Action<string> write)
    {
        Writing?.Invoke();
        try
        {
            write(PathOf(name));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.error("{} could not be written: {}", PathOf(name), e.Message);
            return false;
        }
    }

    // An older server's journal is a list of accounts.
    private static IEnumerable<(string Name, JsonElement Content)> Entries(JsonElement journal) => journal.ValueKind == JsonValueKind.Array
        ? journal.EnumerateArray().Select(account => (AccountStore.FileOf(account.GetProperty("name").GetString()!), account))
        : journal.EnumerateObject().Select(file => (file.Name, file.Value));
}
