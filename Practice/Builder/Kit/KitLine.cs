using System.Globalization;
using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>
/// A line of a model's or figure's source: a head of words and options (name=1,2,3), then groups of words, parted by "|". A line that
/// begins with "|" carries on the one before; "#" begins a comment.
/// </summary>
internal sealed class KitLine
{
    private readonly string _file;
    private readonly int _number;

    private KitLine(string file, int number, string text)
    {
        (_file, _number) = (file, number);
        string[][] groups = [.. text.Split('|').Select(group => group.Split(' ', StringSplitOptions.RemoveEmptyEntries))];
        (Head, Groups) = (groups[0], groups[1..]);
        if (groups.Any(group => group.Length == 0))
            throw Fault("there is nothing beside a \"|\"");
    }

    public string[] Head { get; }

    public string[][] Groups { get; }

    /// <summary>The first word.</summary>
    public string Kind => Head[0];

    /// <summary>The second word.</summary>
    public string Name => Head.Length > 1 ? Head[1] : throw Fault($"\"{Kind}\" needs a name");

    /// <summary>The lines of all sources in a folder, in the order of the files' names.</summary>
    public static IEnumerable<KitLine> ReadFolder(string folder) =>
        Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal).SelectMany(file => Parse(file, File.ReadAllText(file)));

    public static List<KitLine> Parse(string file, string text)
    {
        var lines = new List<(int Number, string Text)>();
        foreach (var (index, raw) in text.Split('\n').Index())
        {
            var line = raw.Split('#')[0].Trim();
            if (line.StartsWith('|') && lines.Count > 0)
                lines[^1] = (lines[^1].Number, $"{lines[^1].Text} {line}");
            else if (line.Length > 0)
                lines.Add((index + 1, line));
        }
        return lines.ConvertAll(line => new KitLine(file, line.Number, line.Text));
    }

    public static bool IsNumber(string word) => float.TryParse(word, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number);

    public override string ToString() => string.Join(" | ", Groups.Prepend(Head).Select(words => string.Join(' ', words)));

    public SourceFault Fault(string what) => new(_file, _number, what);

    public bool Has(string word) => Head.AsSpan(1).Contains(word);

    /// <summary>What stands behind "name=", null without that option.</summary>
    public string? Text(string option) =>
        Array.Find(Head, word => word.Length > option.Length && word[option.Length] == '='
            && word.StartsWith(option, StringComparison.Ordinal))?[(option.Length + 1)..];

    /// <summary>The numbers of an option, null without it.</summary>
    public float[]? List(string option, int least = 1)
    {
        var numbers = Text(option)?.Split(',').Select(ToNumber).ToArray();
        return numbers?.Length < least ? throw Fault($"\"{option}\" needs {least} numbers") : numbers;
    }

    public float Number(string option, float usual = 0) => List(option)?[0] ?? usual;

    /// <summary>Three numbers, or one that stands for all three.</summary>
    public Vector3 Vector(string option, float usual = 0) => List(option) switch
    {
        null => new Vector3(usual),
        [var all] => new Vector3(all),
        [var x, var y, var z] => new Vector3(x, y, z),
        _ => throw Fault($"\"{option}\" needs one number or three"),
    };

    /// <summary>The numbers among the words of a group.</summary>
    public float[] Numbers(string[] group, int least)
    {
        float[] numbers = [.. group.Where(IsNumber).Select(ToNumber)];
        return numbers.Length >= least ? numbers : throw Fault($"\"{string.Join(' ', group)}\" needs {least} numbers");
    }

    public float ToNumber(string word) => IsNumber(word) ? float.Parse(word, CultureInfo.InvariantCulture) : throw Fault($"\"{word}\" is no number");

    /// <summary>Refuses a slip of the pen: a word behind the name that is neither known, nor a joint, nor a swap of paints.</summary>
    public void Allow(string[] known)
    {
        foreach (var word in Head.Skip(2))
        {
            if (word[0] != '@' && !word.Contains(':') && !known.Contains(word.Split('=')[0]))
                throw Fault($"\"{Kind}\" knows no \"{word}\"");
        }
    }
}
