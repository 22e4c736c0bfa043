namespace Velquor.Protocol;

/// <summary>Visits the fields of a record in the order in which they travel, to read or to write them.</summary>
/// <remarks>Each record tells its layout once, for both ways; the width of a number is that of its field.</remarks>
internal interface IFields
{
    void Value<T>(ref T value)
        where T : unmanaged;

    /// <summary>A text behind a length of one byte.</summary>
    void Text8(ref string text);

    /// <summary>A text behind a length of two bytes.</summary>
    void Text16(ref string text);

    /// <summary>Bytes that nobody uses; written as zeros.</summary>
    void Skip(int bytes);
}
