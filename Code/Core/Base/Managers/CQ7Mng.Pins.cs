namespace Velquor.Core;

// Resources that stay once they were loaded, because everybody needs them all the time.
public sealed partial class CQ7Mng<T>
{
    private readonly List<(string Folder, string Extension)> _pins = [];

    /// <summary>The number of resources that stay.</summary>
    public int PinnedCount25 { get; private set; }

    /// <summary>The name under which the preload learner knows this manager; null while it does not.</summary>
    internal string? NameToLearn { get; set; }

    /// <summary>Makes every file stay that will be loaded from a folder and matches a pattern such as "*.dxt".</summary>
    public void PinFolderOnLoad25(string? folder, string? pattern)
    {
        if (string.IsNullOrEmpty(folder) || string.IsNullOrEmpty(pattern))
            return;
        var pin = (Win32.CharLower(folder).TrimEnd('\\', '/'), Win32.CharLower(pattern).TrimStart('*'));
        if (!_pins.Contains(pin))
            _pins.Add(pin);
    }

    private bool IsPinned(string file)
    {
        if (_pins.Count == 0)
            return false;
        var name = Win32.CharLower(file);
        foreach (var (folder, extension) in _pins)
        {
            if (name.Length > folder.Length && name[folder.Length] is '\\' or '/'
                && name.StartsWith(folder, StringComparison.Ordinal) && name.EndsWith(extension, StringComparison.Ordinal))
                return true;
        }
        return false;
    }

    private void Pin(Entry entry)
    {
        entry.References++;
        PinnedCount25++;
        if (NameToLearn != null)
            CQ7MngOgren88.Learn(NameToLearn, Win32.CharLower(entry.File));
    }
}
