using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Ombra;

/// <summary>Reads a stored record into plain values. Every count and number is checked before it is used.</summary>
internal ref struct RecordReader
{
    private ReadOnlySpan<byte> left;
    private string[] texts;
    private int depth;

    /// <exception cref="InvalidDataException">The bytes are no record or a damaged one.</exception>
    internal static object? Read(ReadOnlySpan<byte> bytes)
    {
        if (!bytes.StartsWith(RecordFormat.Magic)) throw Damaged("it does not begin as one");
        var reader = new RecordReader { left = bytes[RecordFormat.Magic.Length..], texts = [] };
        int version = reader.Take<ushort>();
        if (version != RecordFormat.Version) throw Damaged($"version {version} is unknown");
        reader.ReadTexts();
        var value = reader.Value();
        return reader.left.IsEmpty ? value : throw Damaged($"{reader.left.Length} bytes follow its end");
    }

    /// <summary>A record that is an object, as all assets are.</summary>
    internal static RecordObject ReadObject(ReadOnlySpan<byte> bytes) =>
        Read(bytes) as RecordObject ?? throw Damaged("it holds no object");

    internal static InvalidDataException Damaged(string why) => new($"The record is damaged: {why}.");

    private void ReadTexts()
    {
        int count = Count(Take<uint>(), sizeof(ushort));
        var read = new string[count];
        for (int i = 0; i < count; i++) read[i] = Encoding.UTF8.GetString(Take(Take<ushort>()));
        texts = read;
    }

    private object? Value()
    {
        var tag = (RecordTag)Take<byte>();
        switch (tag)
        {
            case RecordTag.None: return null;
            case RecordTag.False: return false;
            case RecordTag.True: return true;
            case RecordTag.Int: return Take<int>();
            case RecordTag.Long: return Take<long>();
            case RecordTag.Float: return Take<float>();
            case RecordTag.Double: return Take<double>();
            case RecordTag.Text: return Text();
            case RecordTag.Floats: return Array<float>(Take<byte>());
            case RecordTag.Ints: return Array<int>(Take<byte>());
            case RecordTag.Node: return new NodeRef(Take<int>(), Text());
            case RecordTag.Asset: return new AssetRef(Text(), (AssetKind)Take<byte>());
            case RecordTag.Bytes: return Array<byte>(Take<uint>());
            case RecordTag.ManyFloats: return Array<float>(Take<uint>());
            case RecordTag.ManyInts: return Array<int>(Take<uint>());
        }
        if (++depth > RecordFormat.Depth) throw Damaged($"values lie more than {RecordFormat.Depth} deep in each other");
        object value = tag switch
        {
            RecordTag.List => List(),
            RecordTag.Object => Object(),
            _ => throw Damaged($"value {(int)tag} is unknown"),
        };
        depth--;
        return value;
    }

    private object?[] List()
    {
        var list = new object?[Count(Take<uint>(), 1)];
        for (int i = 0; i < list.Length; i++) list[i] = Value();
        return list;
    }

    private RecordObject Object()
    {
        string type = Text();
        var fields = new (string, object?)[Count(Take<ushort>(), sizeof(uint) + 1)];
        for (int i = 0; i < fields.Length; i++) fields[i] = (Text(), Value());
        return new RecordObject(type, fields);
    }

    private string Text()
    {
        uint number = Take<uint>();
        return number < (uint)texts.Length ? texts[number] : throw Damaged($"it has no text {number}");
    }

    private T[] Array<T>(uint count) where T : unmanaged =>
        MemoryMarshal.Cast<byte, T>(Take(Count(count, Unsafe.SizeOf<T>()) * Unsafe.SizeOf<T>())).ToArray();

    // A count whose things, each of at least this size, can be in the bytes that are left.
    private readonly int Count(uint count, int size) =>
        count <= (uint)(left.Length / size) ? (int)count : throw Damaged($"{count} things cannot be in {left.Length} bytes");

    private T Take<T>() where T : unmanaged => MemoryMarshal.Read<T>(Take(Unsafe.SizeOf<T>()));

    private ReadOnlySpan<byte> Take(int length)
    {
        if (length > left.Length) throw Damaged("it is cut off");
        var taken = left[..length];
        left = left[length..];
        return taken;
    }
}
