namespace Velquor.Core;

/// <summary>What the device can do.</summary>
public struct __DevCaps
{
    public uint MaxTextureBlendStages;

    /// <summary>Bit 0x800: alpha and colour may blend apart.</summary>
    public uint PrimitiveMiscCaps;
}
