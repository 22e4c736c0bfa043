namespace Velquor.Core;

/// <summary>How a draw operation blends and samples, packed into one number. Blends have the device's numbers, operations those of our shaders.</summary>
public static class UiOpState
{
    /// <summary>The operation says how it is drawn; without this bit the host decides.</summary>
    public const uint Valid = 0x80000000;

    public const uint Blend = 0x40000000;
    public const uint AlphaTest = 0x20000000;
    public const uint MagLinear = 0x10000000;
    public const uint RawOk = 0x8000000;

    /// <summary>The fill covers the whole screen: nothing recorded before it can be seen.</summary>
    public const uint ScreenClear = 0x4000000;

    /// <summary>How controls draw their pictures: blended by their alpha, the texture multiplied with the colour.</summary>
    public const uint Picture = Valid | Blend | MagLinear | D3D9.D3DBLEND_SRCALPHA | (D3D9.D3DBLEND_INVSRCALPHA << 5);

    public static int SrcBlend(uint state) => (int)(state & 31);

    public static int DestBlend(uint state) => (int)(state >> 5 & 31);

    /// <summary>0 multiplies texture and colour.</summary>
    public static int ColorOp(uint state) => (int)(state >> 10 & 7);

    /// <summary>0 multiplies the two alphas.</summary>
    public static int AlphaOp(uint state) => (int)(state >> 13 & 3);

    /// <summary>The alpha that a pixel must reach, -1 without such a test.</summary>
    public static int AlphaRef(uint state) => (state & AlphaTest) == 0 ? -1 : (int)(state >> 16 & 255);
}
