using System.Runtime.InteropServices;

namespace Velquor.Core;

/// <summary>Memory that the collector neither moves nor frees, for what the joint job reads and writes.</summary>
internal static unsafe class JointMem25
{
    private const int CacheLine = 64;

    /// <summary>A block of zeros on cache lines of its own, so that two workers never write the same one.</summary>
    public static void* Alloc(long bytes)
    {
        var size = (nuint)Math.Max(1, bytes);
        var block = NativeMemory.AlignedAlloc(size, CacheLine);
        NativeMemory.Clear(block, size);
        return block;
    }

    public static T* Alloc<T>(int count) where T : unmanaged => (T*)Alloc((long)Math.Max(1, count) * sizeof(T));

    public static void Free(void* block) => NativeMemory.AlignedFree(block);

    public static void Copy(void* destination, void* source, long bytes) => NativeMemory.Copy(source, destination, (nuint)bytes);
}
