namespace Velquor.View;

// What the windows of small screens need besides: signatures only.

/// <summary>Translates the labels of a window for small screens.</summary>
public static class MobilEtiketDil
{
    public static void Attach(Entity root)
    {
    }
}
