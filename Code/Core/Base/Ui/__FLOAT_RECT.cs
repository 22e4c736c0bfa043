namespace Velquor.Core;

/// <summary>A rectangle in fractions, as the part of a texture that an image shows: 0 to 1, top down.</summary>
public record struct __FLOAT_RECT(float left, float top, float right, float bottom)
{
    public float left = left;
    public float top = top;
    public float right = right;
    public float bottom = bottom;
}
