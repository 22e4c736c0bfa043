/*
 * Turns a tree of values into one byte array: magic, version, a table of texts, then the values.
 * The values go into a buffer of their own first, because the table stands before them but is
 * complete only when the last value has been visited. Each value is a tag byte and what belongs to
 * it, with strings replaced by their number in the table. Lists and objects come back to Value for
 * what they hold.
 */
using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>Writes records as <see cref="RecordReader"/> reads them.</summary>
internal sealed class RecordWriter
{
    private readonly MemoryStream values = new();
    private readonly BinaryWriter writer;
    /// <summary>
    /// The place of each text in the list below. Only Text adds to the two, and always to both.
    /// </summary>
    private readonly Dictionary<string, int> numbers = new(StringComparer.Ordinal);
    private readonly List<string> texts = [];
    /// <summary>
    /// How many lists and objects are open right now: Enter raises it, List and Object lower it
    /// once their contents are written.
    /// </summary>
    private int depth;

    private RecordWriter() => writer = new BinaryWriter(values);

    /// <exception cref="InvalidDataException">The value holds something that no record can.</exception>
    internal static byte[] Write(RecordObject record)
    {
        var body = new RecordWriter();
        body.Value(record);

        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(RecordFormat.Magic);
        writer.Write(RecordFormat.Version);
        writer.WriteTexts(body.texts);
        // GetBuffer gives the whole backing array, which can be longer than what was written, so
        // the length has to go along.
        writer.Write(body.values.GetBuffer(), 0, (int)body.values.Length);
        return file.ToArray();
    }

    private void Value(object? value)
    {
        switch (value)
        {
            case null: Tag(RecordTag.None); break;
            case bool on: Tag(on ? RecordTag.True : RecordTag.False); break;
            case int number: Tag(RecordTag.Int); writer.Write(number); break;
            case long number: Tag(RecordTag.Long); writer.Write(number); break;
            case float number: Tag(RecordTag.Float); writer.Write(number); break;
            case double number: Tag(RecordTag.Double); writer.Write(number); break;
            case string text: Tag(RecordTag.Text); Text(text); break;
            case float[] many: Numbers(RecordTag.Floats, RecordTag.ManyFloats, many); break;
            case int[] many: Numbers(RecordTag.Ints, RecordTag.ManyInts, many); break;
            case byte[] bytes: Tag(RecordTag.Bytes); writer.Write(bytes.Length); writer.Write(bytes); break;
            case NodeRef node: Tag(RecordTag.Node); writer.Write(node.Node); Text(node.Type); break;
            case AssetRef asset: Tag(RecordTag.Asset); Text(asset.Key); writer.Write((byte)asset.Kind); break;
            // Arrays of reference types are covariant, so a string[] lands here too and is written
            // as a list of texts.
            case object?[] list: List(list); break;
            case RecordObject record: Object(record); break;
            default: throw new InvalidDataException($"A {value.GetType().Name} cannot be stored.");
        }
    }

    private void List(object?[] list)
    {
        Enter(RecordTag.List);
        writer.Write(list.Length);
        foreach (var value in list)
            Value(value);
        depth--;
    }

    private void Object(RecordObject record)
    {
        Enter(RecordTag.Object);
        Text(record.Type);
        // Without checked, 65536 fields would be stored as 0 and the rest misread; this way it
        // throws an OverflowException.
        writer.Write(checked((ushort)record.Fields.Length));
        foreach (var (name, value) in record.Fields)
        {
            Text(name);
            Value(value);
        }
        depth--;
    }

    private void Enter(RecordTag tag)
    {
        // This also ends the recursion for an array that contains itself.
        if (++depth > RecordFormat.Depth)
            throw new InvalidDataException($"Values lie more than {RecordFormat.Depth} deep in each other.");
        Tag(tag);
    }

    private void Numbers<T>(RecordTag few, RecordTag many, T[] numbers) where T : unmanaged
    {
        // The tag tells how wide the count is. Three floats take 1 + 1 + 12 = 14 bytes, seventeen
        // take 1 + 4 + 68 = 73.
        var isFew = numbers.Length <= 16;
        Tag(isFew ? few : many);
        if (isFew)
            writer.Write((byte)numbers.Length);
        else
            writer.Write(numbers.Length);
        writer.Write(MemoryMarshal.AsBytes(numbers.AsSpan()));
    }

    private void Tag(RecordTag tag) => writer.Write((byte)tag);

    private void Text(string text)
    {
        if (!numbers.TryGetValue(text, out var number))
        {
            // The count before adding is the index of the new text: "a", "b", "a" are written as
            // 0, 1, 0.
            numbers[text] = number = texts.Count;
            texts.Add(text);
        }
        writer.Write(number);
    }
}
