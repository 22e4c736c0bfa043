namespace Velquor.Core;

/// <summary>The part of the screen that is drawn into, in pixels, and its range of depth.</summary>
public struct __D3DViewport9(uint x, uint y, uint width, uint height)
{
    public uint X = x;
    public uint Y = y;
    public uint Width = width;
    public uint Height = height;
    public float MinZ = 0;
    public float MaxZ = 1;
}
