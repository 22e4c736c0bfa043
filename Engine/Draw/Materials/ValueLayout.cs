using System.Runtime.InteropServices;
using System.Text;

namespace Ombra;

/// <summary>Where the values of a shader block lie: floats after each other, vectors at multiples of 16 bytes.</summary>
internal sealed class ValueLayout
{
    private readonly List<Value> values = [];

    // By property number; 0 = not here, else one more than the place in the list.
    private int[] places = [];
    private int end;

    /// <summary>Bytes of the whole block. Drivers count whole vectors, and may refuse a draw that brings less.</summary>
    internal int Size => (end + 15) & ~15;

    /// <summary>The numbers of all properties.</summary>
    internal IEnumerable<int> Ids => values.Select(static v => Shader.Id(v.Name));

    internal void Add(string name, bool vector, int length = 1)
    {
        var id = Shader.Id(name);
        var wide = vector || length > 1;
        var offset = wide ? Size : end;
        end = offset + (wide ? 16 * length : 4);
        if (id >= places.Length)
            Array.Resize(ref places, id + 1);
        values.Add(new Value(name, vector, length, offset));
        places[id] = values.Count;
    }

    internal bool Has(int id) => (uint)id < (uint)places.Length && places[id] != 0;

    /// <summary>The bytes of a value inside the whole block; empty when the block does not have it.</summary>
    internal Span<byte> In(Span<byte> block, int id)
    {
        if (!Has(id))
            return default;
        var value = values[places[id] - 1];
        return block.Slice(value.Offset, value.Vector || value.Length > 1 ? 16 * value.Length : 4);
    }

    /// <summary>Writes as much of a vector as the value holds.</summary>
    internal bool Write(Span<byte> block, int id, Vector4 vector)
    {
        var into = In(block, id);
        if (into.IsEmpty)
            return false;
        var from = MemoryMarshal.AsBytes(new ReadOnlySpan<Vector4>(in vector))[..Math.Min(16, into.Length)];
        if (from.SequenceEqual(into[..from.Length]))
            return false;
        from.CopyTo(into);
        return true;
    }

    internal Vector4 Read(Span<byte> block, int id)
    {
        var from = In(block, id);
        if (from.IsEmpty)
            return default;
        return from.Length >= 16 ? MemoryMarshal.Read<Vector4>(from) : new Vector4(MemoryMarshal.Read<float>(from), 0, 0, 0);
    }

    /// <summary>The block as shaders declare it.</summary>
    internal string Declare(string block)
    {
        if (values.Count == 0)
            return "";
        var text = new StringBuilder($"layout(std140) uniform {block} {{");
        foreach (var value in values)
        {
            text.Append(value.Vector ? " vec4 " : " float ").Append(value.Name);
            if (value.Length > 1)
                text.Append('[').Append(value.Length).Append(']');
            text.Append(';');
        }
        return text.Append(" };\n").ToString();
    }

    private readonly record struct Value(string Name, bool Vector, int Length, int Offset);
}
