/*
 * Holds a fixed number of elements outside the managed heap until Dispose, or else the finalizer,
 * frees them; spans, references and pointers taken from it are valid only until then.
 */
using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>Memory that the collector neither moves nor frees.</summary>
public sealed unsafe class NativeArray<T> : IDisposable where T : unmanaged
{
    private T* items;

    public NativeArray(int length, bool clear)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(length);
        Length = length;
        // Length 0 still gets room for one element; the address is a multiple of 64.
        items = (T*)NativeMemory.AlignedAlloc((nuint)Math.Max(1, length) * (nuint)sizeof(T), 64);
        if (clear)
            Span.Clear();
    }

    ~NativeArray() => Free();

    /// <summary>0 after <see cref="Dispose"/>.</summary>
    public int Length { get; private set; }

    public Span<T> Span => new(items, Length);

    public nint Pointer => (nint)items;

    public ref T this[int index] => ref Span[index];

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    private void Free()
    {
        Length = 0;
        NativeMemory.AlignedFree(items);
        // Null makes a second Free harmless, as freeing null does nothing.
        items = null;
    }
}
