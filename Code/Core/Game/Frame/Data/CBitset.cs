namespace Velquor.Core;

/// <summary>A set of small numbers.</summary>
public sealed class CBitset : IDisposable
{
    private uint[]? m_bits;

    /// <summary>The number of 32-bit words that hold the set.</summary>
    public int m_size { get; private set; }

    public void Dispose()
    {
        m_bits = null;
        m_size = 0;
    }

    /// <summary>Makes room for the numbers from 0 to <paramref name="count"/> and empties the set.</summary>
    public void Resize(int count)
    {
        m_size = count / 32 + 1;
        if (m_bits?.Length != m_size)
            m_bits = new uint[m_size];
        ClearAll();
    }

    public void ClearAll() => Array.Clear(m_bits ?? []);

    /// <summary>Adds a number, for which there must be room, as for the next two.</summary>
    public void Set(int i) => m_bits![i / 32] |= 1u << i;

    public void Clear(int i) => m_bits![i / 32] &= ~(1u << i);

    /// <summary>Not 0 when the number is in the set.</summary>
    public uint On(int i) => m_bits![i / 32] & 1u << i;
}
