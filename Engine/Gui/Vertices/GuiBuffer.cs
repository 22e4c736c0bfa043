namespace Ombra;

/// <summary>The vertices and indices of a canvas, of which the graphics card keeps copies, and which of them changed when.</summary>
internal sealed class GuiBuffer
{
    // As many changes as copies may lag behind without being made anew.
    private const int Remembered = 4;

    private readonly (int From, int To)[] changes = new (int, int)[Remembered];

    private int from = int.MaxValue, to;
    private bool otherIndices;

    internal GuiVertex[] Vertices = [];
    internal int VertexCount;
    internal int[] Indices = [];
    internal int IndexCount;

    /// <summary>Counts up when vertices changed.</summary>
    internal int Version { get; private set; }

    /// <summary>Counts up when indices changed.</summary>
    internal int IndexVersion { get; private set; }

    /// <summary>Makes room; what was there is lost.</summary>
    internal void Size(int vertexCount)
    {
        if (vertexCount > Vertices.Length)
            Vertices = new GuiVertex[Math.Max(vertexCount, Vertices.Length * 2)];
        VertexCount = vertexCount;
        Wrote(0, vertexCount);
    }

    internal void Wrote(int first, int count) => (from, to) = (Math.Min(from, first), Math.Max(to, first + count));

    /// <summary>Puts the indices of one graphic at a place, for vertices that begin at <paramref name="first"/>; returns the place after them.</summary>
    internal int Put(int at, ReadOnlySpan<int> indices, int first)
    {
        if (at + indices.Length > Indices.Length)
            Array.Resize(ref Indices, Math.Max(at + indices.Length, Indices.Length * 2));
        var into = Indices.AsSpan(at, indices.Length);
        for (var i = 0; i < indices.Length; i++)
        {
            var index = indices[i] + first;
            otherIndices |= into[i] != index;
            into[i] = index;
        }
        return at + indices.Length;
    }

    /// <summary>Ends the indices at this number and makes one version of them, when any is another than before.</summary>
    internal void CloseIndices(int count)
    {
        if (otherIndices || count > IndexCount)
            IndexVersion++;
        IndexCount = count;
        otherIndices = false;
    }

    /// <summary>Makes one version of everything that was written since the last one; true when that was anything.</summary>
    internal bool Close()
    {
        if (from >= to)
            return false;
        changes[++Version % Remembered] = (from, to);
        (from, to) = (int.MaxValue, 0);
        return true;
    }

    /// <summary>The vertices that a copy of this version lacks.</summary>
    internal (int From, int To) Since(int version)
    {
        if (version > Version || Version - version > Remembered)
            return (0, VertexCount);
        var (first, last) = (int.MaxValue, 0);
        while (version < Version)
        {
            var change = changes[++version % Remembered];
            (first, last) = (Math.Min(first, change.From), Math.Max(last, change.To));
        }
        last = Math.Min(last, VertexCount);
        return (Math.Min(first, last), last);
    }
}
