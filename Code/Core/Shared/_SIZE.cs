namespace Velquor.Core;

/// <summary>A width and a height in whole pixels.</summary>
public record struct _SIZE(int cx, int cy)
{
    public int cx = cx;
    public int cy = cy;
}
