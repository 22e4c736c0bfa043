namespace Velquor.Core;

/// <summary>A point in whole pixels.</summary>
public record struct _POINT(int x, int y)
{
    public int x = x;
    public int y = y;
}
