/*
 * Hands out one array per distinct run of numbers. Of tries the last array, then the set by span,
 * and copies the numbers only when both miss. The object is its own set's comparer, so hash and
 * equality must both go by the same bytes.
 */
using System.Runtime.InteropServices;

namespace Velquor.Core;

/// <summary>Gives one array for all runs of equal numbers. Nobody may write to it.</summary>
internal sealed class SharedArrays<T> : IEqualityComparer<T[]>, IAlternateEqualityComparer<ReadOnlySpan<T>, T[]> where T : unmanaged
{
    private readonly HashSet<T[]>.AlternateLookup<ReadOnlySpan<T>> _known;
    private T[] _last = [];

    public SharedArrays() => _known = new HashSet<T[]>(this).GetAlternateLookup<ReadOnlySpan<T>>();

    public T[] Of(ReadOnlySpan<T> numbers)
    {
        if (Equals(numbers, _last))
            return _last;
        if (!_known.TryGetValue(numbers, out var known))
            _known.Set.Add(known = numbers.ToArray());
        return _last = known;
    }

    public bool Equals(T[]? x, T[]? y) => Equals(x.AsSpan(), y!);

    /// <summary>
    /// The bytes decide: 0f and -0f are different runs, and a NaN equals itself bit for bit.
    /// </summary>
    public bool Equals(ReadOnlySpan<T> alternate, T[] other) => MemoryMarshal.AsBytes(alternate).SequenceEqual(MemoryMarshal.AsBytes(other.AsSpan()));

    public int GetHashCode(T[] obj) => GetHashCode(obj.AsSpan());

    public int GetHashCode(ReadOnlySpan<T> alternate)
    {
        var hash = new HashCode();
        hash.AddBytes(MemoryMarshal.AsBytes(alternate));
        return hash.ToHashCode();
    }

    public T[] Create(ReadOnlySpan<T> alternate) => alternate.ToArray();
}
