namespace Velquor.Core;

/// <summary>
/// Remembers from one run to the next which resources the player met, and loads them before play. The list is a text
/// file: a manager's name, a tab and a file in each line, the oldest first.
/// </summary>
/// <remarks>In English: "the managers' learning".</remarks>
public static class CQ7MngOgren88
{
    private const string FileName = "kaynak_onyukle88.txt";
    private const int MaxCount = 256;
    private const int MaxLength = 199;

    /// <summary>Whether loaded resources are remembered, and those of earlier runs loaded ahead. In English: "recording".</summary>
    public static bool s_bKayit;

    private static readonly Dictionary<string, Func<string, bool>> s_loaders = [];
    private static readonly List<string> s_learned = [];
    private static bool s_read;
    private static string[]? s_queue;
    private static int s_left;
    private static bool s_warming;
    private static bool s_changed;

    /// <summary>Entries of earlier runs that could not be loaded any more.</summary>
    public static int FailedCount88 { get; private set; }

    /// <summary>Attaches the learner to a manager, under the name that stands for it in the list. In English: "set up".</summary>
    public static void Kur<T>(CQ7Mng<T> manager, string name) where T : CQ7BaseFileAccess, new()
    {
        manager.NameToLearn = name;
        s_loaders[name] = file =>
        {
            var resource = manager.Get(file);
            var loaded = resource != null;
            manager.Delete(ref resource);
            return loaded;
        };
    }

    /// <summary>Loads resources of earlier runs, the newest first, for about the given milliseconds; true when none is left.</summary>
    /// <remarks>In English: "warm-up step".</remarks>
    public static bool IsitAdim(int milliseconds)
    {
        if (!s_bKayit)
            return true;
        if (s_queue == null)
        {
            Read();
            s_queue = [.. s_learned];
            s_left = s_queue.Length;
        }

        var slice = new FrameSlice(Math.Max(1, milliseconds));
        s_warming = true;
        while (s_left > 0)
        {
            Load(s_queue[--s_left]);
            if (slice.IsUsedUp)
                break;
        }
        s_warming = false;
        return s_left == 0;
    }

    /// <summary>Writes the list when it changed. In English: "record".</summary>
    public static void Kaydet()
    {
        if (!s_changed)
            return;
        var path = UserFiles.DataFolder() + FileName;
        if (UserFiles.WriteText(path, string.Concat(s_learned.Select(line => line + "\n"))))
            s_changed = false;
        else
            Log.warn("kaynak onyukleme dosyasi yazilamadi: {}", path);
    }

    /// <summary>Told by a manager of a file that it loaded and keeps.</summary>
    internal static void Learn(string manager, string file)
    {
        if (!s_bKayit || s_warming)
            return;
        Read();
        var line = manager + "\t" + file;
        if (!IsEntry(line))
            return;
        s_learned.Remove(line);
        s_learned.Add(line);
        if (s_learned.Count > MaxCount)
            s_learned.RemoveAt(0);
        s_changed = true;
    }

    /// <summary>Forgets everything, as at the start of a run.</summary>
    [Reset(Lifetime.Host)]
    internal static void Reset()
    {
        s_bKayit = false;
        s_loaders.Clear();
        s_learned.Clear();
        s_read = false;
        s_queue = null;
        s_left = 0;
        s_changed = false;
        FailedCount88 = 0;
    }

    private static void Read()
    {
        if (s_read)
            return;
        s_read = true;
        var text = UserFiles.ReadText(UserFiles.DataFolder() + FileName) ?? "";
        foreach (var line in text.Split('\n').Select(line => line.Trim()))
            if (IsEntry(line) && !s_learned.Contains(line))
                s_learned.Add(line);
        s_learned.RemoveRange(0, Math.Max(0, s_learned.Count - MaxCount));
    }

    private static void Load(string line)
    {
        var tab = line.IndexOf('\t');
        var file = line[(tab + 1)..];
        if (!s_loaders.TryGetValue(line[..tab], out var load))
            return;
        try
        {
            if (load(file))
                return;
            Log.warn("{} was used in an earlier run, and could not be loaded ahead", file);
        }
        catch (Exception error)
        {
            Log.warn("{} was used in an earlier run, and could not be loaded ahead: {}", file, error.Message);
            Log.Fault(error);
        }
        // Without the entry the next run does not fail again.
        FailedCount88++;
        s_learned.Remove(line);
        s_changed = true;
    }

    private static bool IsEntry(string line) =>
        line.Length <= MaxLength && line.IndexOf('\t') is > 0 and var tab && tab < line.Length - 1 && line.AsSpan(tab + 1).IndexOfAny('\t', '\n', '\r') < 0;
}
