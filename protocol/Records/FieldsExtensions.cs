namespace Velquor.Protocol;

/// <summary>Fields that travel in another width than the record keeps.</summary>
internal static class FieldsExtensions
{
    /// <summary>A count of 32 bits that travels in 16.</summary>
    public static void Short<T>(this T fields, ref uint value)
        where T : IFields
    {
        var narrow = (ushort)Math.Min(value, ushort.MaxValue);
        fields.Value(ref narrow);
        value = narrow;
    }

    public static void Values<T, TItem>(this T fields, TItem[] values)
        where T : IFields
        where TItem : unmanaged
    {
        foreach (ref var value in values.AsSpan())
            fields.Value(ref value);
    }
}
