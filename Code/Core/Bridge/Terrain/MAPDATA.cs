namespace Velquor.Core;

/// <summary>A point of the ground's grid, with the textures of the tile that begins there; 8 bytes, as in the file.</summary>
public struct MAPDATA
{
    private const uint DirectionMask = 31;
    private const uint IndexMask = 1023;
    private const float FLT_MIN = 1.17549435e-38f;

    public float fHeight;
    public uint m_dwBits;

    /// <summary>Whether tile textures cover the tile.</summary>
    public bool bIsTileFull { readonly get => Get(0, 1) != 0; set => Set(0, 1, value ? 1u : 0); }

    public uint Tex1Dir { readonly get => Get(1, DirectionMask); set => Set(1, DirectionMask, value); }

    public uint Tex2Dir { readonly get => Get(6, DirectionMask); set => Set(6, DirectionMask, value); }

    public uint Tex1Idx { readonly get => Get(11, IndexMask); set => Set(11, IndexMask, value); }

    public uint Tex2Idx { readonly get => Get(21, IndexMask); set => Set(21, IndexMask, value); }

    /// <summary>A point without textures.</summary>
    public static MAPDATA Create() => new() { fHeight = FLT_MIN, bIsTileFull = true, Tex1Idx = IndexMask, Tex2Idx = IndexMask };

    private readonly uint Get(int shift, uint mask) => m_dwBits >> shift & mask;

    private void Set(int shift, uint mask, uint value) => m_dwBits = m_dwBits & ~(mask << shift) | (value & mask) << shift;
}
