namespace Velquor.Core;

/// <summary>A colour of four numbers, 0 to 1 each.</summary>
public struct __ColorValue(float r, float g, float b, float a)
{
    public float r = r;
    public float g = g;
    public float b = b;
    public float a = a;

    /// <summary>The colour of packed 0xAARRGGBB.</summary>
    public __ColorValue(uint argb) : this((byte)(argb >> 16) / 255f, (byte)(argb >> 8) / 255f, (byte)argb / 255f, (byte)(argb >> 24) / 255f)
    {
    }

    public void Assign(uint argb) => this = new __ColorValue(argb);

    /// <summary>Packs the colour; numbers outside 0 to 1 are cut.</summary>
    public readonly uint ToD3DCOLOR()
    {
        return D3D9.D3DCOLOR_ARGB(Byte(a), Byte(r), Byte(g), Byte(b));

        static int Byte(float value) => (int)(Math.Clamp(value, 0, 1) * 255);
    }

    /// <summary>Multiplies all four numbers.</summary>
    public static __ColorValue operator *(__ColorValue color, float factor) =>
        new(color.r * factor, color.g * factor, color.b * factor, color.a * factor);
}
