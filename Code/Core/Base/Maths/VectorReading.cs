namespace Velquor.Core;

public static class VectorReading
{
    /// <summary>Reads three floats; false when the file ends before.</summary>
    public static bool Read(this FileReader reader, out __Vector3 value) => reader.Take(out value);
}
