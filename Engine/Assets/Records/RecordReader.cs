/*
 * Decodes a binary record in one forward pass. Read checks the header, takes the text table and
 * then one value, which must be an object. Value returns simple values directly and goes through
 * List and Object for the others, which call it again for their contents. They all advance the
 * same cursor, so every operand has to be taken in stored order.
 */
namespace Ombra;

/// <summary>Reads a stored record into plain values.</summary>
internal ref struct RecordReader
{
    /// <summary>
    /// Boxed once, so that stored bools share two objects instead of allocating one each.
    /// </summary>
    private static readonly object True = true, False = false;

    private ByteCursor bytes;
    private string[] texts;
    private int depth;

    /// <exception cref="InvalidDataException">The bytes are no record or a damaged one.</exception>
    internal static RecordObject Read(ReadOnlySpan<byte> stored)
    {
        var reader = new RecordReader { bytes = new ByteCursor(stored) };
        reader.bytes.Begin(RecordFormat.Magic, RecordFormat.Version);
        reader.texts = reader.bytes.Texts();
        var value = reader.Value() as RecordObject ?? throw new InvalidDataException("The record holds no object.");
        reader.bytes.End();
        return value;
    }

    private object? Value()
    {
        var tag = (RecordTag)bytes.Take<byte>();
        switch (tag)
        {
            case RecordTag.None: return null;
            case RecordTag.False: return False;
            case RecordTag.True: return True;
            case RecordTag.Int: return bytes.Take<int>();
            case RecordTag.Long: return bytes.Take<long>();
            case RecordTag.Float: return bytes.Take<float>();
            case RecordTag.Double: return bytes.Take<double>();
            case RecordTag.Text: return Text();
            case RecordTag.Floats: return bytes.Take<float>(bytes.Take<byte>()).ToArray();
            case RecordTag.Ints: return bytes.Take<int>(bytes.Take<byte>()).ToArray();
            case RecordTag.Node: return new NodeRef(bytes.Take<int>(), Text());
            case RecordTag.Asset: return new AssetRef(Text(), (AssetKind)bytes.Take<byte>());
            case RecordTag.Bytes: return bytes.Take<byte>(bytes.Take<uint>()).ToArray();
            case RecordTag.ManyFloats: return bytes.Take<float>(bytes.Take<uint>()).ToArray();
            case RecordTag.ManyInts: return bytes.Take<int>(bytes.Take<uint>()).ToArray();
        }
        // Only containers and unknown tags get this far, so depth counts the open lists and
        // objects: 64 inside each other pass, one more throws.
        if (++depth > RecordFormat.Depth)
            throw new InvalidDataException($"Values lie more than {RecordFormat.Depth} deep in each other.");
        object value = tag switch
        {
            RecordTag.List => List(),
            RecordTag.Object => Object(),
            _ => throw new InvalidDataException($"Value {(int)tag} is unknown."),
        };
        depth--;
        return value;
    }

    private object?[] List()
    {
        // The least size of an element is 1 byte, a tag without data such as None.
        var list = new object?[bytes.Count(bytes.Take<uint>(), 1)];
        for (var i = 0; i < list.Length; i++)
            list[i] = Value();
        return list;
    }

    private RecordObject Object()
    {
        var type = Text();
        // A field takes at least 5 bytes: 4 for the number of its name and 1 for the tag.
        var fields = new (string, object?)[bytes.Count(bytes.Take<ushort>(), sizeof(uint) + 1)];
        for (var i = 0; i < fields.Length; i++)
            fields[i] = (Text(), Value());
        return new RecordObject(type, fields);
    }

    private string Text()
    {
        var number = bytes.Take<uint>();
        // Names and strings are stored as indexes into the table that Read took first.
        return number < (uint)texts.Length ? texts[number] : throw new InvalidDataException($"The record has no text {number}.");
    }
}
