namespace Velquor.Core;

/// <summary>A rectangle in whole pixels; left and top belong to it, right and bottom do not.</summary>
public record struct _RECT(int left, int top, int right, int bottom)
{
    public int left = left;
    public int top = top;
    public int right = right;
    public int bottom = bottom;
}
