namespace Velquor.Core;

/// <summary>A packet's bytes, copied out of a longer array.</summary>
public sealed class DataPack : IDisposable
{
    public int m_Size;
    public byte[]? m_pData;

    public DataPack(int size, byte[] data)
    {
        DebugUtils.__ASSERT(size != 0, "size is 0");
        m_Size = size;
        m_pData = data[..size];
    }

    public void Dispose() => m_pData = null;
}
