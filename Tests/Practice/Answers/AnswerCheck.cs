namespace Velquor.Tests.Practice;

/// <summary>Presses what looks like a button in an exhibit, one after the other. After each that answers, the window is opened anew.</summary>
/// <typeparam name="T">What is pressed.</typeparam>
internal abstract class AnswerCheck<T>(WholeClient client, Exhibit exhibit) where T : class
{
    private const float SettlingSeconds = 0.3f;

    // Two that lead to and fro: the first page has no way back.
    private static readonly (string, string)[] s_ways =
    [
        ("next", "previously"), ("next", "previous"), ("next", "prev"), ("next", "pre"), ("right", "left"), ("up", "down"), ("sonraki", "onceki"), ("in", "out"),
        ("_1", "_0"), ("arti", "eksi"),
    ];

    private bool _isOpen;

    protected WholeClient Client => client;

    /// <summary>The paths of those that do nothing one would notice.</summary>
    public List<string> Silent()
    {
        List<string> silent = [];
        Open();
        if (Window != null && !SilentControls.IsPlayed(Window))
            return silent;
        foreach (var path in Shown().Select(static one => one.Path).Distinct().ToArray())
        {
            if (!SilentControls.Allows(exhibit, path) && Press(path) == false && !AnswersAfterAnother(path))
                silent.Add($"{exhibit.Name} {path}");
        }
        WorldScreen.Clear(client);
        return silent;
    }

    /// <summary>All that can be pressed now, with the ids that lead to it.</summary>
    protected abstract IEnumerable<(string Path, T Control)> Buttons();

    /// <summary>Whether something else than the button changes, is sent or told; null when something lies over it.</summary>
    protected abstract bool? Answers(T button);

    protected CQ7UIBase? Window { get; private set; }

    // The chosen tab, the last page and the value that cannot rise answer as soon as one was elsewhere.
    private bool AnswersAfterAnother(string path)
    {
        _isOpen = false;
        var paths = Shown().Select(static one => one.Path).ToArray();
        var other = Partners(path).FirstOrDefault(paths.Contains) ?? Array.Find(paths, one => one != path && Family(one) == Family(path));
        if (other != null && Press(other, keepOpen: true) == true && Press(path) is { } answers)
            return answers;
        _isOpen = false;
        return Press(path) == true;
    }

    private IEnumerable<(string Path, T Control)> Shown()
    {
        if (!_isOpen)
            Open();
        return Buttons();
    }

    private bool? Press(string path, bool keepOpen = false)
    {
        if (Shown().FirstOrDefault(one => one.Path == path).Control is not { } button)
            return null;
        bool? answers = null;
        // Nothing of all this may reach the server: what it says to one button would be taken for the answer of the next.
        client.SentBy(() => answers = Answers(button));
        _isOpen &= answers != true || keepOpen && WorldScreen.IsThere;
        return answers;
    }

    private void Open()
    {
        WorldScreen.Clear(client);
        // The server would answer with other things than the exhibit shows.
        client.SentBy(() =>
        {
            Window = exhibit.Open(client);
            client.Wait(SettlingSeconds);
        });
        _isOpen = true;
    }

    private static string Family(string path) => path.TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9') is var trimmed && trimmed.LastIndexOf('_') is > 0 and var end
        && end > trimmed.LastIndexOf('/') + 3 ? trimmed[..end] : trimmed;

    private static IEnumerable<string> Partners(string path)
    {
        var id = path.LastIndexOf('/') + 1;
        foreach (var (one, other) in s_ways)
        {
            if (path.IndexOf(one, id, StringComparison.OrdinalIgnoreCase) >= 0)
                yield return path[..id] + path[id..].Replace(one, other, StringComparison.OrdinalIgnoreCase);
            if (path.IndexOf(other, id, StringComparison.OrdinalIgnoreCase) >= 0)
                yield return path[..id] + path[id..].Replace(other, one, StringComparison.OrdinalIgnoreCase);
        }
    }
}
