using System.Globalization;
using System.Text.Json;

namespace Ombra;

/// <summary>A value of a JSON source, which knows where it stands. Comments and trailing commas are allowed.</summary>
public sealed class SourceValue
{
    private readonly object? value;

    private SourceValue(string file, int line, object? value)
    {
        File = file;
        Line = line;
        this.value = value;
    }

    public string File { get; }

    /// <summary>From 1 on.</summary>
    public int Line { get; }

    public bool IsNull => value is null;

    /// <summary>The text; none for all else.</summary>
    public string? Text => value as string;

    public bool? Flag => value as bool?;

    public double? Number => value as double?;

    /// <summary>The values of a list; none for all else.</summary>
    public IReadOnlyList<SourceValue>? Items => value as List<SourceValue>;

    /// <summary>The members of an object in their order, each name once; none for all else.</summary>
    public IReadOnlyList<KeyValuePair<string, SourceValue>>? Members => value as List<KeyValuePair<string, SourceValue>>;

    /// <summary>The member of an object with exactly this name.</summary>
    public SourceValue? this[string name]
    {
        get
        {
            foreach (var (key, member) in Members ?? [])
                if (key == name)
                    return member;
            return null;
        }
    }

    /// <exception cref="SourceFault">The file is no JSON.</exception>
    public static SourceValue Read(string file) => Parse(file, System.IO.File.ReadAllBytes(file));

    /// <param name="file">The name for messages.</param>
    /// <param name="json">The text as UTF-8.</param>
    /// <exception cref="SourceFault">The text is no JSON.</exception>
    public static SourceValue Parse(string file, ReadOnlySpan<byte> json)
    {
        if (json.StartsWith((ReadOnlySpan<byte>)[0xEF, 0xBB, 0xBF]))
            json = json[3..];
        var parser = new Parser(file, json);
        try
        {
            return parser.Document();
        }
        catch (JsonException e)
        {
            var why = e.Message[..Math.Max(e.Message.IndexOf(" LineNumber", StringComparison.Ordinal), 0)].TrimEnd('.');
            throw new SourceFault(file, (int)(e.LineNumber ?? 0) + 1, why);
        }
    }

    /// <summary>What to throw when the value is wrong.</summary>
    public SourceFault Fault(string why) => new(File, Line, why);

    public override string ToString() => value switch
    {
        null => "null",
        string text => $"\"{text}\"",
        List<SourceValue> items => $"a list of {items.Count}",
        List<KeyValuePair<string, SourceValue>> => "an object",
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };

    private ref struct Parser(string file, ReadOnlySpan<byte> json)
    {
        private static readonly JsonReaderOptions Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

        private readonly ReadOnlySpan<byte> json = json;
        private Utf8JsonReader reader = new(json, Options);
        private int line = 1, counted;

        internal SourceValue Document()
        {
            reader.Read();
            var value = Value();
            reader.Read(); // throws when something follows
            return value;
        }

        private SourceValue Value()
        {
            var at = (int)reader.TokenStartIndex;
            line += json[counted..at].Count((byte)'\n');
            counted = at;
            var start = line;
            return new SourceValue(file, start, reader.TokenType switch
            {
                JsonTokenType.String => reader.GetString(),
                JsonTokenType.Number => reader.GetDouble(),
                JsonTokenType.True => true,
                JsonTokenType.False => false,
                JsonTokenType.StartArray => List(),
                JsonTokenType.StartObject => Object(),
                _ => null,
            });
        }

        private List<SourceValue> List()
        {
            var items = new List<SourceValue>();
            while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                items.Add(Value());
            return items;
        }

        private List<KeyValuePair<string, SourceValue>> Object()
        {
            var members = new List<KeyValuePair<string, SourceValue>>();
            while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
            {
                var name = reader.GetString()!;
                reader.Read();
                var value = Value();
                if (members.Exists(m => m.Key == name))
                    throw value.Fault($"\"{name}\" stands here for the second time");
                members.Add(new(name, value));
            }
            return members;
        }
    }
}
