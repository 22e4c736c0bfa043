using System.Text;

namespace Ombra;

/// <summary>What keys are called in control paths.</summary>
internal static class KeyNames
{
    private static readonly string[] Paths = [.. Enum.GetNames<Key>().Select(PathOf)];

    /// <summary>The control's path below the keyboard: "w", "1", "leftCtrl".</summary>
    internal static string Path(Key key) => Paths[(int)key];

    /// <summary>The key of this path, whatever the case; none when there is no such key.</summary>
    internal static Key Find(ReadOnlySpan<char> path)
    {
        for (var i = 1; i < Paths.Length; i++)
            if (path.Equals(Paths[i], StringComparison.OrdinalIgnoreCase))
                return (Key)i;
        return Key.None;
    }

    /// <summary>A control's path as words: "leftCtrl" is "Left Ctrl".</summary>
    internal static string Words(string path)
    {
        var words = new StringBuilder();
        foreach (var c in path)
        {
            if (words.Length == 0 || words[^1] == ' ')
                words.Append(char.ToUpperInvariant(c));
            else if (c == '/')
                words.Append(' ');
            else if (char.IsUpper(c) || char.IsDigit(c) && char.IsLower(words[^1]))
                words.Append(' ').Append(c);
            else
                words.Append(c);
        }
        return words.ToString();
    }

    private static string PathOf(string name) =>
        name.StartsWith("Digit", StringComparison.Ordinal) ? name[5..] : char.ToLowerInvariant(name[0]) + name[1..];
}
