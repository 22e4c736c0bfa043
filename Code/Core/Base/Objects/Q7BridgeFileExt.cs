namespace Velquor.Core;

/// <summary>Reads the records of character, shape and effect files. Values past the end of the file are 0.</summary>
public static class Q7BridgeFileExt
{
    /// <summary>Reads a text field of <paramref name="n"/> bytes up to its first zero byte.</summary>
    public static string ReadCString(this FileReader reader, int n) => reader.ReadString(n);

    /// <summary>Reads the 92 bytes of a material; true only when all came.</summary>
    public static bool ReadMaterial(this FileReader reader, out __Material material)
    {
        material = default;
        reader.Read(out material.Diffuse);
        reader.Read(out material.Ambient);
        reader.Read(out material.Specular);
        reader.Read(out material.Emissive);
        reader.Read(out material.Power);
        reader.Read(out material.dwColorOp);
        reader.Read(out material.dwColorArg1);
        reader.Read(out material.dwColorArg2);
        reader.Read(out material.nRenderFlags);
        reader.Read(out material.dwSrcBlend);
        return reader.Read(out material.dwDestBlend);
    }

    /// <summary>Reads the first <paramref name="n"/> vectors of the array.</summary>
    public static bool ReadVector3s(this FileReader reader, __Vector3[] array, int n) => reader.ReadRecords(array.AsSpan(0, n));

    /// <summary>Reads the first <paramref name="n"/> numbers of the array.</summary>
    public static bool ReadUInt16s(this FileReader reader, ushort[] array, int n) => reader.ReadRecords(array.AsSpan(0, n));

    /// <summary>Reads the first <paramref name="n"/> numbers of the array, unmasked as the reader unmasks each one.</summary>
    public static bool ReadInt32s(this FileReader reader, int[] array, int n)
    {
        var all = true;
        foreach (ref var value in array.AsSpan(0, n))
            all = reader.Read(out value);
        return all;
    }

    /// <summary>Reads the first <paramref name="n"/> numbers of the array.</summary>
    public static bool ReadFloats(this FileReader reader, float[] array, int n) => reader.ReadRecords(array.AsSpan(0, n));

    /// <summary>Reads the first <paramref name="n"/> vertices of the array: position, normal and texture pair.</summary>
    public static bool ReadVertexT1(this FileReader reader, __VertexT1[] array, int n) => reader.ReadRecords(array.AsSpan(0, n));

    /// <summary>Reads the first <paramref name="n"/> vertices of the array: position and normal.</summary>
    public static bool ReadVertexXyzNormal(this FileReader reader, __VertexXyzNormal[] array, int n) => reader.ReadRecords(array.AsSpan(0, n));
}
