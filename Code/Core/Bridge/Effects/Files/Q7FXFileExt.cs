using System.Runtime.InteropServices;

namespace Velquor.Core;

/// <summary>Writes the values of effect files. Each tells whether the file accepted all its bytes.</summary>
public static class Q7FXFileExt
{
    public static bool FxWrite(this FileReader file, int value) => Put(file, value);

    public static bool FxWrite(this FileReader file, uint value) => Put(file, value);

    public static bool FxWrite(this FileReader file, float value) => Put(file, value);

    public static bool FxWrite(this FileReader file, bool value) => Put(file, (byte)(value ? 1 : 0));

    public static bool FxWrite(this FileReader file, byte value) => Put(file, value);

    public static bool FxWrite(this FileReader file, sbyte value) => Put(file, value);

    public static bool FxWrite(this FileReader file, __Vector3 value) => Put(file, value);

    public static bool FxWrite(this FileReader file, in __Matrix44 value) => Put(file, value);

    /// <summary>Writes a field of so many bytes, whose last one is always 0.</summary>
    public static bool FxWriteFixedString(this FileReader file, string? text, int width)
    {
        var field = new byte[width];
        var bytes = ClientCodePage.GetBytes(text ?? "");
        bytes.AsSpan(0, Math.Clamp(width - 1, 0, bytes.Length)).CopyTo(field);
        return file.Write(field, width);
    }

    private static bool Put<T>(FileReader file, T value) where T : unmanaged => file.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));
}
