using System.Globalization;

namespace Velquor.Core;

// Values that start options put in place of those in a file. Whoever reads the file finds them, and whoever saves it leaves it its own, until the
// player chooses another one.
public sealed partial class CIni
{
    private static readonly Dictionary<(string Path, string Section, string Key), string> s_forRun = [];

    // What the file itself has there, null for nothing.
    private readonly Dictionary<(string Section, string Key), string?> _own = [];

    /// <summary>Puts a value in place of the one in this store's file, until the program ends.</summary>
    public void SetForRun(string section, string key, int value)
    {
        s_forRun[(Path, section, key)] = value.ToString(CultureInfo.InvariantCulture);
        TakeForRun();
    }

    private void TakeForRun()
    {
        foreach (var ((path, section, key), value) in s_forRun)
        {
            if (path != Path)
                continue;
            _own.TryAdd((section, key), GetRaw(section, key));
            SetString(section, key, value);
        }
    }

    private void PutOwnBack()
    {
        foreach (var ((section, key), own) in _own)
        {
            if (GetRaw(section, key) != s_forRun.GetValueOrDefault((Path, section, key)))
                s_forRun.Remove((Path, section, key));
            else if (own == null)
                _sections[section].Remove(key);
            else
                SetString(section, key, own);
        }
    }
}
