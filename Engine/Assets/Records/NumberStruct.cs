using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>A structure made of floats alone or of whole numbers alone, as vectors, colours, rectangles and matrices are.</summary>
internal sealed class NumberStruct
{
    private static readonly ConcurrentDictionary<Type, NumberStruct?> Known = new();

    private readonly Func<ReadOnlySpan<byte>, object> make;
    private readonly Func<object, byte[]> take;

    private NumberStruct(Type type, Type number, int count)
    {
        (Number, Count) = (number, count);
        make = Method(nameof(Make), type).CreateDelegate<Func<ReadOnlySpan<byte>, object>>();
        take = Method(nameof(Take), type).CreateDelegate<Func<object, byte[]>>();
    }

    /// <summary>float or int.</summary>
    internal Type Number { get; }

    internal int Count { get; }

    /// <summary>None when the type is no such structure.</summary>
    internal static NumberStruct? Of(Type type) => Known.GetOrAdd(type, static t =>
    {
        if (!t.IsValueType || t.IsPrimitive || t.IsEnum)
            return null;
        var numbers = Numbers(t).ToArray();
        return numbers.Length > 0 && (numbers[0] == typeof(float) || numbers[0] == typeof(int)) && Array.TrueForAll(numbers, n => n == numbers[0])
            ? new NumberStruct(t, numbers[0], numbers.Length)
            : null;
    });

    /// <summary>The structure with these numbers; none when there are too few or too many, or they are of the other kind.</summary>
    internal object? From(object? numbers) => numbers switch
    {
        float[] floats when Number == typeof(float) && floats.Length == Count => make(MemoryMarshal.AsBytes(floats.AsSpan())),
        int[] ints when Number == typeof(int) && ints.Length == Count => make(MemoryMarshal.AsBytes(ints.AsSpan())),
        _ => null,
    };

    /// <summary>The numbers of a structure, as <see cref="From"/> takes them.</summary>
    internal object Numbers(object value) => Number == typeof(float)
        ? MemoryMarshal.Cast<byte, float>(take(value)).ToArray()
        : MemoryMarshal.Cast<byte, int>(take(value)).ToArray();

    private static IEnumerable<Type> Numbers(Type type) =>
        type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .SelectMany(static f => f.FieldType.IsPrimitive || !f.FieldType.IsValueType ? [f.FieldType] : Numbers(f.FieldType));

    private static MethodInfo Method(string name, Type type) =>
        typeof(NumberStruct).GetMethod(name, BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(type);

    private static object Make<T>(ReadOnlySpan<byte> bytes) where T : struct => MemoryMarshal.Read<T>(bytes);

    private static byte[] Take<T>(object value) where T : struct
    {
        var bytes = new byte[Unsafe.SizeOf<T>()];
        Unsafe.WriteUnaligned(ref bytes[0], (T)value);
        return bytes;
    }
}
