namespace Velquor.Core;

/// <summary>The part of the screen that is drawn into, in pixels, and its range of depth.</summary>
public struct __D3DViewport9(int x, int y, int width, int height)
{
    public int X = x;
    public int Y = y;
    public int Width = width;
    public int Height = height;
    public float MinZ = 0;
    public float MaxZ = 1;
}
